#nullable enable
using Vantro.Client.Core;

namespace Vantro.Orvex.Missions;

/// <summary>How a dialogue is played.</summary>
[NotBuilt]
public enum DialogueType
{
    DEFAULT
}

#nullable enable
using Vantro.Client.Core;

namespace Vantro.Orvex.Missions;

/// <summary>What is said in a dialogue, and by whom.</summary>
public class DialogueData
{
    [NotBuilt] public long MissionId => 0;
}

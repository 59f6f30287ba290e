#nullable enable
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Officers;

/// <summary>An officer in a list of those who could sit in a seat.</summary>
public class OfficerAssignmentTileWidget : Widget<Officer>
{
    [NotBuilt] public void ForceSelectedAnimationState(bool selected) { }
}

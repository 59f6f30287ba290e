#nullable disable
using Vantro.Client.Core;
using Vantro.Engine.Text;

namespace Vantro.OrvexServer.Models;

public partial class AllianceProfile
{
    /// <summary>Other players chose them.</summary>
    partial void OnMergeFrom(AllianceProfile other) => (Name, Tag) = (PlainText.OfName(Name), PlainText.OfName(Tag));

    /// <summary>Null for the alliances of others.</summary>
    [NotBuilt] public AllianceRank LocalPlayer => null;
    [NotBuilt] public AllianceLevelSpec LevelSpec => null;
    [NotBuilt] public AllianceDiplomacyStatus DiplomacyStatus => AllianceDiplomacyStatus.Neutral;
    public AllianceJobHolder Jobs { get; } = new();
    [NotBuilt] public int HelpLimit => 0;
}

namespace Vantro.Orvex.Alliances;

/// <summary>Leads to the station that an alliance shares, or to where it can begin.</summary>
public class CommonStationDeepLink : MembersDeepLink
{
    static AllianceStarbaseManager Station => AllianceStarbaseManager.Instance;

    /// <summary>A link that starts the game comes before the station.</summary>
    public override bool IsReady => LocalPlayer.Alliance == null || Station.HasAllianceStarbaseInfo();

    public override SectionData GetSectionData(object? parameter) =>
        Station.HasAllianceStarbase() ? base.GetSectionData(parameter) : new SectionData { Section = SectionID.Alliance_Starbase_Build };
}

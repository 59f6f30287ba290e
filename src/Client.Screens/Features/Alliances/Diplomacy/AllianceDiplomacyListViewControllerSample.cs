using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>One alliance of each kind, but for those that are nothing to the player's.</summary>
public sealed class AllianceDiplomacyListViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = AllianceSectionContext.GenerateContext(AllianceManager.Instance);
        context.DiplomaticAlliancesList = [.. Enumerable.Range(1, 6).Select(static i => Alliance((AllianceDiplomacyStatus)i))];
        return context;
    }

    public static AllianceProfile Alliance(AllianceDiplomacyStatus status) => new()
    {
        Id = 10 + (int)status, Name = $"Watch of {status}", Tag = "WATCH", Emblem = (int)status, DiplomacyStatus = status
    };
}

public sealed class AllianceDiplomacyStatusViewControllerSample : ScreenSample
{
    public override object Make() => AllianceDiplomacyListViewControllerSample.Alliance(AllianceDiplomacyStatus.Friendly);
}

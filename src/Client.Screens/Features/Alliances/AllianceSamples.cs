using System;
using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>Alliances as they might be: open, private and full, with long and with Arabic names.</summary>
static class AllianceSamples
{
    static readonly string[] Members =
        ["Old Barnaby", "Layla Haddad", "Corvus Nine", "Ingrid Solheim", "Ada", "Maximiliana von Hohenfels", "Бурый медведь", "Tessaly Okonkwo-Brandt", "Pip",
            "عمر", "Zhou Lan", "Renske", "Jo the Elder", "Quill"];

    public static AllianceProfile Alliance(int number)
    {
        var (name, tag, slogan, isPublic) = (number % 5) switch
        {
            0 => ("Amber Company", "AMBER", "Bring a pick. We have soup.", true),
            1 => ("Ninth Watch", "NINE", "We keep the hours nobody wants.", false),
            2 => ("Die Weltraumfrachtführerinnung", "FRACH", "Pünktlich seit hundert Jahren, abgesehen von hundert Jahren.", true),
            3 => ("حراس النجوم", "نجوم", "نحرس الطريق ليلًا", true),
            _ => ("Quiet Harvest", "QH", "No hurry.", false)
        };
        var alliance = new AllianceProfile
        {
            Id = 9000 + number, Name = name, Tag = tag, Slogan = slogan, Emblem = number * 3 % 14, Public = isPublic,
            Level = 4 + number, LevelSpec = new AllianceLevelSpec { MemberCap = 20 }
        };
        alliance.SetNumbers(number % 5 == 2 ? 20 : 7 + number, (ulong)(410_000 * (number + 1)));
        foreach (var (i, called) in Members.Index())
        {
            var member = alliance.Members[$"sample_{i}"] = new AllianceRank
            {
                UserId = $"sample_{i}", Name = called, Level = 30 - 2 * i, Rank = Math.Min(4, (i + 2) / 3), RankId = i,
                MilitaryMight = (ulong)(1_840_000 / (i + 1)), Contributions = Math.Max(0, 1200 - 100 * i),
                LastActivity = DateTimeUtils.UtcNow - TimeSpan.FromMinutes(i * i * 40),
                AvatarItem = SpecManager.Instance.GetCosmeticByArtId(i + 1, CosmeticType.Avatar), FrameItem = SpecManager.Instance.GetCosmeticByArtId(1, CosmeticType.Frame)
            };
            if (member.Contributions > 0)
                alliance.MembersWithContribution.Add(member);
        }

        alliance.LeaderUserId = "sample_0";
        alliance.SetFetchStatus(DataStatus.Done);
        return alliance;
    }

    /// <summary>The player leads the alliance.</summary>
    public static AllianceSectionContext Own()
    {
        var context = AllianceSectionContext.GenerateContext(AllianceManager.Instance);
        var own = context.Profile = Alliance(0);
        (own.Announcement, own.LocalPlayer) = ("Bring ore, stay for tea.", own.Members[own.LeaderUserId]);
        return context;
    }

    public static AllianceSectionContext Context(int tab)
    {
        var context = AllianceManager.Instance.GetSharedContext<AllianceSectionContext>()!;
        (context.Profile, context.SelectedTabIndex) = (Alliance(0), tab);
        var form = context.ScratchProfile;
        (form.Name, form.Tag, form.Slogan, form.Emblem) = ("Lantern Keepers", "LAMP", "A light in every window.", 6);
        form.Privacy = AlliancePrivacy.Public;
        context.Invites = [Alliance(0), Alliance(1)];
        string[] tabs = ["tab_find", "tab_found", "tab_invited"];
        context.CreateTabs(Array.ConvertAll(tabs, static id => new LocaleTextContext(id, "alliances")), [new(), new(), new()]);
        return context;
    }
}

public sealed class AllianceMainViewControllerSample : ScreenSample
{
    public override object Make() => AllianceSamples.Context(0);
}

public sealed class AllianceMemberViewControllerSample : ScreenSample
{
    public override object Make() => AllianceSamples.Own();
}

public sealed class AllianceManagementViewControllerSample : ScreenSample
{
    public override object Make() => AllianceSamples.Own();
}

public sealed class AllianceSetupViewControllerSample : ScreenSample
{
    public override object Make() => AllianceSamples.Context(1);
}

public sealed class AllianceEditEmblemViewControllerSample : ScreenSample
{
    public override object Make() => AllianceSamples.Context(0);
}

public sealed class AllianceSendInviteViewControllerSample : ScreenSample
{
    public override object Make() => AllianceSamples.Context(0);
}

public sealed class AllianceShowProfileViewControllerSample : ScreenSample
{
    public override object Make() => AllianceSamples.Alliance(0);
}

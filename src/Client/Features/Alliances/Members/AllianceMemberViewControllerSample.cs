/*
 * Builds an invented alliance and puts it into the context that is generated from the alliance
 * manager. Profile is public and static, so other samples can take the alliance alone. A member's
 * place in Names decides rank, level, might, contributions, last activity and looks, so moving a
 * name changes all of them.
 */
using System;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Networking.Core;
using Vantro.Orvex.Navigation.Managers;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Alliances;

/// <summary>Fourteen members of all ranks. The player leads them.</summary>
public sealed class AllianceMemberViewControllerSample : ScreenSample
{
    static readonly string[] Names =
        ["Old Barnaby", "Corvus Nine", "Ingrid Solheim", "Maro", "Tessaly Okonkwo-Brandt", "Pip", "عمر", "Zhou Lan", "Renske", "Jo the Elder", "Quill", "Sorrel", "Anselm", "Wren"];

    public override object Make()
    {
        var context = AllianceSectionContext.GenerateContext(AllianceManager.Instance);
        context.Profile = Profile();
        return context;
    }

    public static AllianceProfile Profile()
    {
        var profile = new AllianceProfile { Id = 7, Name = "Amber Company", Tag = "AMBER", Slogan = "There is always room", Announcement = "Bring ore, stay for tea.", Emblem = 1, Level = 3, Public = true };
        var (faces, frames) = (AllOf(CosmeticType.Avatar), AllOf(CosmeticType.Frame));
        foreach (var (name, i) in Names.Select(static (name, i) => (name, i)))
        {
            // Rank is 0 for the first, 1, 2 and 3 for three members each, and Min holds the last
            // four at 4. Last activity recedes with the square of the index: number 6 was here
            // 1440 minutes ago, a day. The length checks also keep the remainder from dividing by
            // 0.
            var member = new AllianceRank
            {
                UserId = $"sample_{i}", Name = name, Level = 31 - 2 * i, Rank = Math.Min(4, (i + 2) / 3), RankId = i, MilitaryMight = (ulong)(1_840_000 / (i + 1)), Contributions = 1200 - 80 * i,
                LastActivity = DateTimeUtils.UtcNow - TimeSpan.FromMinutes(i * i * 40), AvatarItem = faces.Length > 0 ? faces[i * 3 % faces.Length] : null,
                FrameItem = frames.Length > 0 ? frames[i % frames.Length] : null
            };
            profile.Members[member.UserId] = member;
            // The last of the fourteen still has 1200 - 80 * 13 = 160; a sixteenth name would come
            // to 0 and stay out of this list.
            if (member.Contributions > 0)
                profile.MembersWithContribution.Add(member);
        }

        profile.LocalPlayer = profile.Members["sample_0"];
        return profile;
    }

    static Cosmetic[] AllOf(CosmeticType type) => [.. SpecManager.Instance.GetCosmetics().Where(cosmetic => cosmetic.Type == type)];
}

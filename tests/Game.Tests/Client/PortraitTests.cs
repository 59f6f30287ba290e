using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Navigation.Managers;
using Vantro.Orvex.NewFlags;
using Vantro.Orvex.PlayerAvatars;
using Vantro.Orvex.PlayerProfile;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The player's portrait, from the drawer to the server and back.</summary>
[Collection("one client")]
public sealed class PortraitTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void APortraitAndAFrameAreTriedOnWornAndKept()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        _bench.Click("menu");
        _bench.StepUntil(() => _bench.Shows("who/change"));
        _bench.Pass(1);
        _bench.Click("who/change");
        _bench.StepUntil(() => _bench.Shows("wear"));

        var choice = Scenes.FindAll<FrameAndAvatarSelectionWidget>()[3];
        var mark = choice.GetComponentInChildren<VisibilityController>(true)!;
        Assert.False(mark.IsShownOrShowing);
        NewFlagsManager.Instance.SetNew(NewFlagType.InventoryItemCosmetics, choice.Context.NewFlagID, true);
        _bench.Pass(1);
        Assert.True(mark.IsShownOrShowing);

        var first = Worn();
        Wear(3);
        Assert.False(mark.IsShownOrShowing);
        Assert.NotEqual(first.Avatar, Worn().Avatar);
        _bench.Click(Scenes.FindAll<Label>().First(static label => label.Layout.Text == "FRAMES").SceneObject);
        _bench.Pass(1);
        Wear(2);
        Assert.NotEqual(first.Frame, Worn().Frame);

        var worn = Worn();
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Assert.Equal(worn, Worn());

        void Wear(int choice)
        {
            var before = Worn();
            _bench.Pass(1);
            _bench.Click(Scenes.FindAll<FrameAndAvatarSelectionWidget>()[choice].SceneObject);
            _bench.Pass(1);
            Assert.Equal(before, Worn());
            _bench.Click("wear");
            _bench.StepUntil(() => Worn() != before);
        }

        static (long? Avatar, long? Frame) Worn() =>
            (UserProfileManager.Instance.GetLocalUserProfile()?.AvatarItem?.Id, UserProfileManager.Instance.GetLocalUserProfile()?.FrameItem?.Id);
    }

    [Fact]
    public void AFaceNeedsNoFrameAndEachHasOnePlaceAmongTheSmallOnes()
    {
        _bench.ArriveAtHome();
        _bench.ExpectAnyErrors();
        var manager = FrameAndAvatarsManager.Instance;
        var all = SpecManager.Instance.GetCosmetics()!;
        var avatars = all.Where(static cosmetic => cosmetic.Type == CosmeticType.Avatar).ToList();
        var unframed = manager.Take(avatars[0], new Cosmetic { Type = CosmeticType.Frame, IdRefs = new IdRefs { ArtId = 987654 } });
        _bench.StepUntil(() => unframed.Picture != null);
        Assert.Equal((DataStatus.Done, DataStatus.Error), (unframed.AvatarStatus, unframed.FrameStatus));

        var many = all.Where(static cosmetic => cosmetic.Type == CosmeticType.Frame).SelectMany(frame => avatars.Select(avatar => manager.Take(avatar, frame))).Take(90).ToList();
        Assert.True(many.Count > 50);
        // Somebody enters a system while they are on their way.
        DownloadCacheManager.ReleasePictures();
        _bench.StepUntil(() => many.TrueForAll(static portrait => portrait.Picture != null));
        Assert.Equal(many.Count, many.Where(static portrait => portrait.SmallPlace >= 0).Select(static portrait => portrait.SmallPlace).Distinct().Count());
    }
}

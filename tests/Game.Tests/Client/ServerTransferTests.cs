using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Login.Core;
using Vantro.Engine.Ui;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.PlayerProfile;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class ServerTransferTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void ThePlayerMovesToAnotherServerWithAllThatHeHas()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 6");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count > 1);
        var (player, ships) = (UserProfileManager.Instance.GetLocalUserProfile().UserId, FleetsManager.Instance.GetAllPlayerFleets().Count);

        Hub.SectionManager.TriggerSectionChange(SectionID.GameSettings, null);
        _bench.StepUntil(() => _bench.Texts.Contains("Aldwyn"));
        _bench.Pass(1);
        Press("Aldwyn");
        _bench.StepUntil(() => _bench.Texts.Contains("Has room for you"));
        _bench.Pass(1);
        Press("MOVE");
        _bench.StepUntil(() => _bench.Texts.Contains("You will live on Halcyon. It costs nothing."));
        _bench.Pass(1);
        Press("YES");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.ServerTransferProgress);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login, 60);
        _bench.ArriveAtHome();

        var profile = UserProfileManager.Instance.GetLocalUserProfile();
        Assert.Equal((player, 2, ships), (profile.UserId, (int)profile.GameworldId, FleetsManager.Instance.GetAllPlayerFleets().Count));
        _bench.StepUntil(() => _bench.Texts.Contains("Welcome to Halcyon, Inner region"));
        Assert.Equal(ServerTransferState.Unknown, Hub.App.AccountSystem.ServerTransfer.GetServerTransferStatus());
    }

    private void Press(string words) =>
        _bench.Click(((RectTransform)Scenes.FindAll<Label>().First(label => label.Layout.Text == words).Transform).ScreenRect.Center);
}

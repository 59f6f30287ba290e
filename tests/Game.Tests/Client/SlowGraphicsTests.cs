using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.OrvexPlatform.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class SlowGraphicsTests
{
    private const string Question = "box/answers";

    private static bool IsAtHome => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior && !Hub.SectionManager.IsSectionChangeInProgress;

    [Fact]
    public void ThePlayerIsAskedOnceAndComesBackWithSimplerGraphics()
    {
        using var bench = new PlayBench("MasterScene");
        bench.StepUntil(() => IsAtHome && bench.Shows("sign/commander"));
        var card = new SceneObject("card").AddComponent<SlowCard>();
        bench.Pass(2);
        Assert.False(bench.Shows(Question));
        bench.StepUntil(() => bench.Shows(Question), 4);

        bench.Pass(1);
        bench.Click(((RectTransform)Scenes.FindAll<Label>().Single(label => label.Layout.Text == "YES").Transform).ScreenRect.Center);
        bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Login);
        bench.StepUntil(() => IsAtHome && bench.Shows("sign/commander"));
        Assert.Equal(QualityManagerSetting.LD, QualityManager.Instance.QualitySetting);

        QualityManager.Instance.QualitySetting = QualityManagerSetting.HD;
        Assert.True(card.IsSupported);
        bench.Pass(6);
        Assert.False(bench.Shows(Question));
    }

    private sealed class SlowCard : AbstractGPUFrameTimerManager
    {
        public override bool IsSupported => true;

        public override double GetLastFrameTime() => 50;
    }
}

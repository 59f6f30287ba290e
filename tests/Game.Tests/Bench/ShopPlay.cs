using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.HUD;
using Vantro.Orvex.SectionChange;
using Vantro.Orvex.Shop;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Bench;

/// <summary>The shop, as a player gets about in it.</summary>
internal static class ShopPlay
{
    public const long Lumerac = 1;

    public static long Owned(long resource) => OrvexApp.Service<ResourcesService>().TryGetResourceByID(resource, out var owned) ? owned.Amount : 0;

    public static void Arrive(this PlayBench bench, params string[] gifts)
    {
        bench.ArriveAtHome();
        foreach (var gift in gifts)
            bench.Control("give " + gift);
        bench.Pass(1);
    }

    /// <summary>Enters it by its button at home.</summary>
    public static void Enter(this PlayBench bench, SectionID place)
    {
        bench.Pass(0.5f);
        bench.ClickPlace(place);
        bench.Await(place);
        bench.Pass(1);
    }

    /// <summary>At the edge of the screen, or in the menu.</summary>
    public static void ClickPlace(this PlayBench bench, SectionID place)
    {
        if (Button() == null)
        {
            bench.Click("menu");
            bench.Pass(1);
        }

        bench.Click(Button()!.SceneObject);

        ThumbActionWidget? Button() => Scenes.FindAll<ThumbActionWidget>().FirstOrDefault(button =>
            button.Context is IContextProperty<IdRefs?> { Property.LocaId: var section } && section == (long)place && PlayBench.TakesClicks(button.SceneObject));
    }

    /// <summary>Says yes to the question before Lumerac is spent.</summary>
    public static void AgreeToSpend(this PlayBench bench)
    {
        bench.StepUntil(() => bench.Texts.Contains("Spend Lumerac?"));
        bench.Pass(1);
        bench.ClickText("CONFIRM");
    }

    public static void GoHome(this PlayBench bench) => bench.GoBackTo(SectionID.Starbase_Exterior);

    /// <summary>Goes back by the back key.</summary>
    public static void GoBackTo(this PlayBench bench, SectionID place)
    {
        var way = "";
        for (var steps = 0; Hub.SectionManager.CurrentSection != place; steps++)
        {
            way += " " + Hub.SectionManager.CurrentSection;
            Assert.True(steps < 12, way);
            bench.Pass(1);
            bench.Press(Key.Escape);
        }
    }

    /// <summary>Turns to another shelf, by its tab.</summary>
    public static void Turn(this PlayBench bench, ShopCategory shelf)
    {
        bench.Click(Scenes.FindAll<BundleGroupConfigWidget>().Single(tab => tab.Context.Equals(shelf) && PlayBench.TakesClicks(tab.SceneObject)).SceneObject);
        bench.Pass(1);
    }

    /// <summary>Opens an offer of the shelf by its card.</summary>
    public static void Look(this PlayBench bench, long offer, SectionID place = SectionID.Shop_Showcase)
    {
        var card = Scenes.FindAll<BundleDataWidget>().Single(card => card.Context is Bundle { BundleId: var id } && id == offer && card.SceneObject.Name == "offer");
        bench.Click(card.SceneObject.GetComponentsInChildren<GenericButtonWidget>().Single(static button => button.SceneObject.Name == "buy").SceneObject);
        bench.Await(place);
        bench.Pass(1);
    }

    public static string PriceOf(this PlayBench bench, string button) => string.Join(' ', bench.Find($"prices/{button}").GetComponentsInChildren<Label>().Select(static label => label.Layout.Text));
}

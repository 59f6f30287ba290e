using System.Linq;
using Vantro.Client.Tests.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Ui;

public sealed class CarouselTests : EngineTest, IDataContextProvider
{
    [Fact]
    public void Slides_its_items_round_in_a_circle()
    {
        var carousel = AuthoredScreen.Make("""<Object><Carousel /><Object name="a" /><Object name="b" /><Object name="c" /></Object>""").GetComponent<Carousel>();
        var moves = 0;
        carousel!.PostTransitionComplete += () => moves++;
        carousel.SwipeRight();
        carousel.SwipeRight();
        Step(40);
        Assert.Equal((1, 2), (moves, carousel.GetSetSelectedIndex()));
        Assert.Equal(["c"], carousel.Transform.Children.Where(child => child.SceneObject.ActiveSelf).Select(child => child.Name));
        Assert.Equal(0, carousel.SceneObject.Find("c")!.Transform.LocalPosition.X, 3);

        carousel.SwipeLeft();
        Step(40);
        Assert.Equal(0, carousel.GetSetSelectedIndex());
        carousel.SetSelectedIndex(-1);
        Assert.Equal(2, carousel.GetSetSelectedIndex());
        Assert.Equal(["Carousel:SetSelectedIndex out of bounds"], Log.Lines);
    }

    [Fact]
    public void A_list_opens_where_the_player_left_it()
    {
        Screen.SetSize(1000, 1000);
        for (var visit = 0; visit < 2; visit++)
        {
            var screen = AuthoredScreen.Make("""
                <Object at="fill">
                  <Canvas />
                  <ScrollView content="#content" /><SmartScroller _scrollView="." _viewport="." _content="#content" _prefab="#row" />
                  <SelectableList _listContainer="." />
                  <CarouselPositionHelper _carouselId="Officers" _smartScroller="." _selectableList="." />
                  <Object name="content" at="top *x0" /><Object name="row" at="top 100x100"><ShipRow /></Object>
                </Object>
                """);
            var list = screen.GetComponent<SelectableList>();
            Step();
            list!.ClearAndGenerateContents(this, Enumerable.Range(0, 200).Select(i => new Ship(i, i, 0)).ToList());
            Step();
            IDataContextReceiver? row = null;
            Assert.Equal(visit == 1, screen.GetComponent<SmartScroller>()!.TryGetInstanceForIndex(120, ref row));
            list.SelectElement(120);
            EngineObject.DestroyNow(screen);
        }
    }
}

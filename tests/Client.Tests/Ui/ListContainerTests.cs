using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Tests.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.UI.Layout;
using Xunit;

namespace Vantro.Client.Tests.Ui;

public sealed class ListContainerTests : EngineTest, IDataContextProvider
{
    static readonly Ship[] Fleet = [.. Enumerable.Range(0, 10).Select(i => new Ship(i, i, 0))];

    [Fact]
    public void Static_entries_show_what_fits_and_hide_when_unused()
    {
        var list = Make<StaticListContainer>("""
            <StaticListContainer m_entries="#a #b #c" _disableUnboundEntries="true" />
            <Object name="a"><ShipRow /></Object><Object name="b"><ShipRow /></Object><Object name="c"><ShipRow /></Object>
            """);

        list.ClearAndGenerateContents(this, Fleet[..2]);
        Assert.Equal(Fleet[..2], Shown(list));
        list.AddContents(this, Fleet[2..4]);
        Assert.Equal(Fleet[..2], Shown(list));
        list.ClearAndGenerateContents(this, Fleet[4..9]);
        Assert.Equal(Fleet[4..7], Shown(list));
    }

    [Fact]
    public void The_last_place_gives_way_to_what_does_not_fit()
    {
        var list = Make<OverflowableStaticList>("""
            <OverflowableStaticList m_entries="#a #b" _disableUnboundEntries="true" _overflowEntry="#more" />
            <Object name="a"><ShipRow /></Object><Object name="b"><ShipRow /></Object><Object name="more" />
            """);
        var more = list.SceneObject.Find("more");
        foreach (var (count, shown) in new[] { (2, 2), (3, 1), (1, 1) })
        {
            list.ClearAndGenerateContents(this, Fleet[..count]);
            Assert.Equal(count > 2, more!.ActiveSelf);
            Assert.Equal(Fleet[..shown], Shown(list));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Rows_come_after_the_delay_and_only_as_many_as_may(bool reuses)
    {
        var list = MakeDynamic($"m_maxQuantity=\"3\" m_spawnDelay=\"0.5\" _reuseObjects=\"{reuses}\"");
        var told = 0;
        list.AllContentAdded += () => told++;
        list.ClearAndGenerateContents(this, Fleet[..4]);
        Assert.Equal(Fleet[..1], Shown(list));
        Step(9);
        Assert.Equal(Fleet[..1], Shown(list));
        Step(3);
        Assert.Equal(Fleet[..3], Shown(list));
        Assert.Equal(0, told);

        list.RemoveContentAt(0);
        Step(12);
        Assert.Equal(Fleet[1..4], Shown(list).OrderBy(ship => ship.Number));
        Assert.Equal(1, told);
        Assert.True(list.IsInitialized);
    }

    [Fact]
    public void A_row_may_empty_its_list()
    {
        var list = MakeDynamic("");
        list.OnDidBindAction += (_, index) =>
        {
            if (index == 1)
                list.ClearContents();
        };
        list.ClearAndGenerateContents(this, Fleet[..3]);
        Assert.Empty(list.Instances);
        Assert.Empty(Shown(list));
    }

    /// <summary>As when it asks for something that is known already, and its page hears that at once.</summary>
    [Theory]
    [InlineData("_reuseObjects=\"false\"")]
    [InlineData("_reuseObjects=\"true\"")]
    [InlineData("_templates=\"#row\"", nameof(MultiTemplateDynamicListContainer))]
    public void A_row_may_fill_its_list_anew(string settings, string kind = nameof(DynamicListContainer))
    {
        var (list, isFirst) = (MakeDynamic(settings, kind), true);
        list.SceneObject.AddComponent<EventSystem>();
        list.ClearAndGenerateContents(this, Fleet[..5]);
        list.Instances[4].SceneObject.GetComponent<Button>()!.Select();
        list.OnDidBindAction += (_, index) =>
        {
            if (index != 1 || !isFirst)
                return;
            isFirst = false;
            list.ClearAndGenerateContents(this, Fleet[3..6]);
        };
        list.ClearAndGenerateContents(this, Fleet[..3]);
        Assert.Equal(Fleet[3..6], Shown(list));
        Assert.Equal(Fleet[3..6], list.Instances.Select(static row => row.Context));
        Assert.Equal(list.Instances[1].SceneObject, EventSystem.Current!.Selected);
    }

    [Fact]
    public void Rows_are_used_again_in_their_order()
    {
        var list = MakeDynamic("_reuseObjects=\"true\"");
        list.ClearAndGenerateContents(this, Fleet);
        var views = list.Instances.ToList();
        list.ClearAndGenerateContents(this, Fleet[5..8]);
        Assert.Equal(Fleet[5..8], Shown(list));
        Assert.Equal(views[..3], list.Instances);
    }

    [Theory]
    [InlineData("")]
    [InlineData("_reuseObjects=\"true\"")]
    public void The_keyboard_stays_at_its_row(string settings)
    {
        var list = MakeDynamic(settings);
        list.SceneObject.AddComponent<EventSystem>();
        list.ClearAndGenerateContents(this, Fleet[..5]);
        Row(2).Select();
        list.ClearAndGenerateContents(this, Fleet[1..5]);
        Assert.Equal(Row(1).SceneObject, EventSystem.Current!.Selected);

        // Where a press has taken its own row away, the next one is at hand.
        list.ClearAndGenerateContents(this, new[] { Fleet[1], Fleet[3], Fleet[4] });
        Step(2);
        Assert.Equal((Row(1).SceneObject, Fleet[3]), (EventSystem.Current.Selected, Row(1).GetComponent<ShipRow>()!.Context));

        Button Row(int index) => list.Instances[index].SceneObject.GetComponent<Button>()!;
    }

    [Fact]
    public void The_loading_row_stays_below_the_others_and_is_none_of_them()
    {
        var list = MakeDynamic("_reuseObjects=\"true\" _loadingIndicatorPrefab=\"#loading\"");
        list.SetLoadingIndicator(true, LoadErrorState.Loading);
        list.SetLoadingIndicator(false, LoadErrorState.Loading);
        foreach (var ship in Fleet[..3])
            list.AddContent(this, ship);
        list.RemoveContentAt(1);
        list.SetLoadingIndicator(true, LoadErrorState.Error);
        Assert.Equal([Fleet[0], Fleet[2]], Shown(list));
        Assert.Equal("loading", list.Transform.Children[^1].Name);
    }

    [Fact]
    public void A_click_selects_a_row_and_shows_it()
    {
        var list = Make<SelectableList>("""
            <StaticListContainer m_entries="#a #b" /><SelectableList _listContainer="." />
            <Object name="a"><Button /><ButtonIdentifier /><SelectableDisplayElement /><ShipRow /></Object>
            <Object name="b"><Button /><ButtonIdentifier /><SelectableDisplayElement /><ShipRow /></Object>
            """);
        var told = new List<(int, object?)>();
        list.SelectedElementChangedEvent += (index, ship) => told.Add((index, ship));
        list.ClearAndGenerateContents(this, Fleet[..2]);
        var rows = list.GetComponentsInChildren<SelectableDisplayElement>();
        for (var i = 0; i < rows.Count; i++)
            rows[i].UpdateInstanceIdentifier(i);

        var button = rows[1].GetComponent<Button>();
        button!.Clicked.Invoke();
        button.Clicked.Invoke();
        Assert.Equal([(1, Fleet[1])], told);
        Assert.Equal([false, true], rows.Select(row => row.IsSelected));
        Assert.True(list.SelectElement(7));
        Assert.Equal((-1, null), told[^1]);
        Assert.Equal([false, false], rows.Select(row => row.IsSelected));

        list.SelectElement(0);
        list.ClearAndGenerateContents(this, new[] { Fleet[5], Fleet[0] });
        Assert.Equal([false, true], rows.Select(row => row.IsSelected));
    }

    [Fact]
    public void Many_can_be_selected_and_stay_so_in_another_order()
    {
        var list = Make<MultiSelectableList>("""
            <StaticListContainer /><MultiSelectableList _listContainer="." _selectAllButton="#all" _selectAllToggleButton="#all" />
            <Object name="all"><Image /><Button /><ToggleButton targetGraphic="." button="." /></Object>
            """);
        var all = list.SceneObject.Find("all");
        list.ClearAndGenerateContents(this, Fleet[..3]);
        Assert.True(list.SelectElement(1));
        Assert.False(list.SelectElement(1));
        list.SelectElement(2);
        list.SelectElement(0);
        list.ClearAndGenerateContents(this, Fleet[1..4].Reverse().ToList());
        Assert.Equal([Fleet[2]], list.SelectedObjects);
        Assert.Equal([1], list.SelectedIndices);

        all!.GetComponent<Button>()!.Clicked.Invoke();
        Assert.Equal(3, list.SelectedIndices.Count);
        Assert.True(all.GetComponent<ToggleButton>()!.IsOn);
        all.GetComponent<Button>()!.Clicked.Invoke();
        Assert.Empty(list.SelectedObjects);
        Assert.False(all.GetComponent<ToggleButton>()!.IsOn);
    }

    static T Make<T>(string inside) where T : Component
    {
        var list = AuthoredScreen.Make($"<Object at=\"fill\">{inside}</Object>").GetComponent<T>()!;
        Step();
        return list;
    }

    /// <summary>The template stands beside the list.</summary>
    static DynamicListContainer MakeDynamic(string settings, string kind = nameof(DynamicListContainer))
    {
        var screen = AuthoredScreen.Make($"""
            <Object at="fill">
              <Object name="list"><{kind} m_template="#row" {settings} /></Object>
              <Object name="row"><Button /><ShipRow /></Object>
              <Object name="loading"><Animator /><LoadErrorIndicator animator="." /></Object>
            </Object>
            """);
        Step();
        return screen.Find("list")!.GetComponent<DynamicListContainer>()!;
    }

    static IEnumerable<Ship> Shown(BaseListContainer list) => list.GetComponentsInChildren<ShipRow>().Select(row => row.Context);
}

using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Tests.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Ui;

public class WidgetTests : EngineTest
{
    [Fact]
    public void AContextIsHeldOnceAndAnEqualOneChangesNothing()
    {
        var (widget, model, provider) = (New(), new Model("a"), new Provider());
        widget.BindDataContext(provider, model);
        widget.BindDataContext(new Provider(), model);
        widget.BindDataContext(provider, new Model("a"));
        widget.BindDataContext(provider, "another type");
        widget.BindDataContext(provider, (object?)null);
        Assert.Equal(["bind a", "bind a", "bind a"], widget.Steps);
        Assert.Same(provider, widget.DataProvider);

        Change(model, 1);
        widget.BindDataContext(provider, new Model("b"));
        Change(model, 1);
        Assert.Equal(["draw a", "release a", "bind b"], widget.Steps.Skip(3));
    }

    [Fact]
    public void AWidgetThatIsOffCatchesUpAndADestroyedOneLetsGo()
    {
        var (widget, model) = (New(), new Model("a"));
        widget.BindDataContext(null, model);
        widget.SceneObject.SetActive(false);
        Change(model, 1);
        Assert.DoesNotContain("draw a", widget.Steps);
        widget.SceneObject.SetActive(true);
        Assert.Equal("draw a", widget.Steps[^1]);

        widget.IsReactive = false;
        Change(model, 1);
        Assert.Single(widget.Steps, "draw a");

        widget.IsReactive = true;
        EngineObject.DestroyNow(widget.SceneObject);
        Change(model, 1);
        Assert.Equal("release a", widget.Steps[^1]);
    }

    /// <summary>One of 32 properties changes on a screen of 200 widgets.</summary>
    [Fact]
    public void AChangeRedrawsOnlyWhoShowsIt()
    {
        var model = new Model("fleet");
        var widgets = Enumerable.Range(0, 200).Select(i => New(1 << i % 32)).ToList();
        widgets.ForEach(widget => widget.BindDataContext(null, model));

        Change(model, 1 << 5);
        Assert.All(widgets, widget => Assert.Equal(widget.Shows == 1 << 5 ? 1 : 0, widget.Steps.Count(step => step == "draw fleet")));
    }

    [Fact]
    public void WhoIsBoundAndNeverDrawnIsToldOnce()
    {
        var widgets = Enumerable.Range(0, 5).Select(_ => New()).ToList();
        widgets[4].SceneObject.SetActive(false);
        widgets[0].Present(null, new Model("drawn"));
        widgets[1].BindDataContext(null, new Model("let go"));
        widgets[1].ReleaseDataContext();
        Look();
        Assert.Empty(Log.Lines);

        widgets.Skip(2).ToList().ForEach(static widget => widget.BindDataContext(null, new Model("empty")));
        Look();
        Assert.StartsWith("Probe was bound, but never drawn: probe.", Assert.Single(Log.Lines));

        widgets[4].SceneObject.Name = "later";
        widgets[4].SceneObject.SetActive(true);
        Look();
        Assert.StartsWith("Probe was bound, but never drawn: later.", Log.Lines.Skip(1).Single());

        static void Look()
        {
            for (var i = 0; i < 30; i++)
            {
                Step();
                UndrawnWidgets.Look();
            }
        }
    }

    static Probe New(int shows = -1)
    {
        var probe = new SceneObject("probe", ui: true).AddComponent<Probe>();
        probe.Shows = shows;
        return probe;
    }

    static void Change(Model model, int flags)
    {
        model.DirtyFlagsObservable.SetFlag(flags);
        model.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    sealed class Provider : IDataContextProvider;

    sealed record Model(string Name) : IReactiveObservable
    {
        public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

        public bool Equals(Model? other) => other?.Name == Name;
        public override int GetHashCode() => Name.GetHashCode();
    }

    sealed class Probe : Widget<Model>
    {
        public int Shows;

        protected override int ReactiveFlags => Shows;

        public List<string> Steps { get; } = new();

        protected override void OnDidBindContext() => Steps.Add("bind " + m_context.Name);
        protected override void OnAboutToReleaseContext() => Steps.Add("release " + m_context.Name);
        protected override void SetWidgetData() => Steps.Add("draw " + m_context.Name);
    }
}

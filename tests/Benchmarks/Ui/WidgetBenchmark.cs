/*
 * Times data binding against direct calls on the same 200 labels, in two contests: all widgets get
 * another model, and one property of a bound model changes. Both ways end in PropertyWidget.Write,
 * so what differs is the road there. Contests is an iterator, and a contest has to be run before
 * the next is asked for, as the code between them binds the widgets anew and at last ends the
 * loop.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Orvex.Benchmarks.Ui;

/// <summary>A screen of 200 widgets that show 32 properties of a model, against the same labels written by hand.</summary>
public sealed class WidgetBenchmark : IBenchmark
{
    private const int Widgets = 200;
    /// <summary>
    /// A property is one bit of an int in ReactiveFlags, so 32 is the most there can be: 1 &lt;&lt;
    /// 32 would be bit 0 again.
    /// </summary>
    private const int Properties = 32;

    public IEnumerable<Contest> Contests()
    {
        Loop.Begin();
        var widgets = Enumerable.Range(0, Widgets).Select(NewWidget).ToArray();
        var models = new[] { new Fleet("Lark"), new Fleet("Wren") };
        int turn = 0;
        yield return new Contest("binding and drawing a screen of 200 widgets",
            () =>
            {
                // Both sides count the same turn, so a run takes the other model than the run
                // before it, and the labels get new text.
                var model = models[turn++ & 1];
                foreach (var widget in widgets)
                {
                    widget.BindDataContext(null, model);
                    widget.RefreshAppearance();
                }
            },
            () =>
            {
                var model = models[turn++ & 1];
                foreach (var widget in widgets)
                    widget.Write(model);
            });

        var shown = models[0];
        foreach (var widget in widgets)
            widget.BindDataContext(null, shown);
        // Widget numbers 5, 37 and so on up to 197 show property 5, which makes 7 of the 200. The
        // flag below has to name the same property.
        var listeners = widgets.Where(widget => widget.Property == 5).ToArray();
        yield return new Contest("one of 32 properties changes",
            () =>
            {
                shown.DirtyFlagsObservable.SetFlag(1 << 5);
                shown.DirtyFlagsObservable.TriggerReactiveEvent();
            },
            () =>
            {
                foreach (var widget in listeners)
                    widget.RefreshAppearance();
            });
        Loop.End();
    }

    private static PropertyWidget NewWidget(int number)
    {
        var o = new SceneObject("widget", ui: true);
        o.AddComponent<Label>();
        var widget = o.AddComponent<PropertyWidget>();
        widget.Property = number % Properties;
        return widget;
    }

    private sealed class Fleet(string name) : IReactiveObservable
    {
        private readonly string[] _values = [.. Enumerable.Range(0, Properties).Select(i => $"{name} {i}")];

        public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

        public string this[int property] => _values[property];
    }

    private sealed class PropertyWidget : Widget<Fleet>
    {
        private Label? _label;

        public int Property;

        protected override int ReactiveFlags => 1 << Property;

        public void Write(Fleet fleet) => (_label ??= GetComponent<Label>()!).Text = fleet[Property];

        protected override void SetWidgetData() => Write(m_context);
    }
}

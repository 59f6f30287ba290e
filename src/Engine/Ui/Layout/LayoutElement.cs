/*
 * Holds sizes set by hand and has the layout redone whenever one of them changes. Values start at
 * -1, which is no answer, so a fresh element alters nothing until a property is set. Turning it on
 * or off also marks the layout, as its answers then begin or cease to count.
 */
namespace Vantro.Engine.Ui;

/// <summary>Says by hand how large an object wants to be. A negative value leaves the answer to its other components.</summary>
public class LayoutElement : Behaviour, ILayoutElement, ILayoutIgnorer
{
    [Stored] private float minWidth = -1;
    [Stored] private float minHeight = -1;
    [Stored] private float preferredWidth = -1;
    [Stored] private float preferredHeight = -1;
    [Stored] private float flexibleWidth = -1;
    [Stored] private float flexibleHeight = -1;
    /// <summary>
    /// Above the 0 that ILayoutElement gives by default, so a value set here beats such components,
    /// even with a smaller size.
    /// </summary>
    [Stored] private int priority = 1;
    [Stored] private bool ignoreLayout;

    public float MinWidth { get => minWidth; set => Set(ref minWidth, value); }

    public float MinHeight { get => minHeight; set => Set(ref minHeight, value); }

    public float PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }

    public float PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }

    public float FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }

    public float FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }

    public int LayoutPriority { get => priority; set => Set(ref priority, value); }

    public bool IgnoreLayout { get => ignoreLayout; set => Set(ref ignoreLayout, value); }

    protected override void OnEnabled() => UiLayout.Mark(UiTransform);

    protected override void OnDisabled() => UiLayout.Mark(UiTransform);

    private void Set<T>(ref T field, T value) where T : struct
    {
        // Assigning an equal value marks nothing, so repeating it costs no new layout.
        if (!field.Equals(value))
        {
            field = value;
            UiLayout.Mark(UiTransform);
        }
    }
}

namespace Vantro.Client.UI;

/// <summary>One of the few views that a scroller binds again and again, with what its template carries.</summary>
public sealed class ScrollerView
{
    public const int Unbound = -1;

    int _dataIndex = Unbound;

    public ScrollerView(SceneObject view)
    {
        Rect = (RectTransform)view.Transform;
        Widget = view.GetComponent<IWidget>();
        Selectable = view.GetComponent<SelectableDisplayElement>();
        Visibility = view.GetComponent<IRevealerVisibilityController>();
        Checker = view.GetComponent<IScrollerElementVisibilityChecker>();
    }

    public RectTransform Rect { get; }
    public SceneObject SceneObject => Rect.SceneObject;
    public IWidget? Widget { get; }
    public SelectableDisplayElement? Selectable { get; }
    public IRevealerVisibilityController? Visibility { get; }
    public IScrollerElementVisibilityChecker? Checker { get; }

    /// <summary>What the scroller binds.</summary>
    public IDataContextReceiver? Receiver => Selectable != null ? Selectable : Widget;

    /// <summary>What it shows, and still remembers while the list is filled again.</summary>
    public object? Item { get; set; }

    /// <summary>The element that it shows.</summary>
    public int DataIndex
    {
        get => _dataIndex;
        set
        {
            _dataIndex = value;
            Bindings++;
        }
    }

    /// <summary>Grows whenever it is given something to show, be it the same.</summary>
    public int Bindings { get; private set; }

    public void Release()
    {
        Widget?.ReleaseDataContext();
        if (Selectable != null)
            Selectable.ReleaseDataContext();
        DataIndex = Unbound;
    }
}

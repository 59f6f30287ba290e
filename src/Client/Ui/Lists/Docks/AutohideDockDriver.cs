using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Shows a copy of an entry, such as the player's own rank, while the entry itself is scrolled out of sight.</summary>
public class AutohideDockDriver : ListDockDriver
{
    const int NotInList = -1;

    [Stored] SmartScroller _scroller;
    [Stored] Widget _dockedWidget;

    int _targetIndex = NotInList;
    bool _isDockVisible;
    IDataContextReceiver? _trackedReceiver;

    protected override void OnEnabled()
    {
        Hear(ref _scroller.OnDidBindAction, OnScrollerDidBindElement);
        Hear(ref _scroller.OnContentUpdated, OnScrollerContentUpdated);
        Hear(ref _scroller.OnValueChangedEvent, OnScrollerValueChanged);
    }

    protected override void OnDidBindContext()
    {
        _dockedWidget.BindDataContext(DataProvider, Context);
        OnScrollerContentUpdated();
    }

    protected override void OnAboutToReleaseContext()
    {
        _dockedWidget.ReleaseDataContext();
        _isDockVisible = false;
        _dockedWidget.SceneObject.SetActive(false);
    }

    void OnScrollerDidBindElement(IDataContextReceiver receiver, int index)
    {
        if (index == _targetIndex)
            _trackedReceiver = receiver;
        else if (Alive.IsAlive(_trackedReceiver) && receiver.SceneObject == _trackedReceiver.SceneObject)
            _trackedReceiver = null;
    }

    void OnScrollerContentUpdated()
    {
        if (Context == null)
            return;

        if (!_scroller.TryGetIndex(Context, ref _targetIndex) || !_scroller.TryGetInstanceForIndex(_targetIndex, ref _trackedReceiver))
            _trackedReceiver = null;
        ShowUnlessInView(_scroller);
    }

    void OnScrollerValueChanged(Vector2 position)
    {
        if (Context != null)
            ShowUnlessInView(_scroller);
    }

    /// <summary>An entry without a view is far away.</summary>
    void ShowUnlessInView(SmartScroller scroller) => ShowDock(!scroller.IsInstanceInViewport(_trackedReceiver));

    void ShowDock(bool shouldBeVisible)
    {
        if (shouldBeVisible == _isDockVisible && _dockedWidget.SceneObject.ActiveSelf == _isDockVisible)
            return;

        _isDockVisible = shouldBeVisible;
        _dockedWidget.SceneObject.SetActive(shouldBeVisible);
        _dockedWidget.BindDataContext(DataProvider, Context);
        // With all that is in it, as a list draws its entries. What is still off is drawn as soon as it comes on.
        _dockedWidget.SceneObject.GetComponentsInChildren<IRefreshHandler>(includeInactive: true).ForEach(static handler => handler.RefreshAppearance());
    }
}

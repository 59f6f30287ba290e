namespace Vantro.Client.UI;

/// <summary>Shows the picked item of a list in the widgets beside it. They are empty while there is none.</summary>
public class SelectionView : Behaviour, IDataContextProvider
{
    [Stored] SelectableList _list;

    protected override void OnCreated()
    {
        _list.SelectedElementChangedEvent += Show;

        // The screen may have filled the list already.
        if (_list.SelectedIndex >= 0)
            Show(_list.SelectedIndex, _list.Data?[_list.SelectedIndex]);
    }

    void Show(int index, object? item)
    {
        foreach (var widget in GetComponents<IWidget>())
        {
            widget.ReleaseDataContext();
            widget.BindDataContext(this, item);
            widget.RefreshAppearance();
        }
    }
}

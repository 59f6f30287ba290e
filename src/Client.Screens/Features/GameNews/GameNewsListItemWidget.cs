/*
 * Draws an article's row and keeps its header in step with the selection of the list around it.
 * SetWidgetData works out the selection when the row is drawn, and the list's event updates it
 * afterwards. Both go through ShowHeader.
 */
namespace Vantro.Orvex.GameNews;

/// <summary>An article in the list.</summary>
public class GameNewsListItemWidget : Widget<GameNewsModel>
{
    public enum NewsImportance
    {
        Normal,
        Important
    }

    static readonly int NewsImportanceParameter = NameHash.Of("NewsImportance");
    static readonly int ReadParameter = NameHash.Of("Read");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _title;
    [Stored] ImageResourceLoader _picture;
    [Stored] InGameNewsLocaleSettings _localeSettings;

    SelectableList? _list;
    LocaleTextContext? _header;

    protected override void OnCreated()
    {
        // Inactive parents are searched too, as the list may still be hidden when its rows are
        // created. A row outside a list is drawn as not selected.
        _list = SceneObject.GetComponentInParent<SelectableList>(includeInactive: true);
        if (_list != null)
            _list.SelectedElementChangedEvent += OnSelectionChanged;
    }

    protected override void SetWidgetData()
    {
        // A negative index means no selection and must not reach the data.
        ShowHeader(_list != null && _list.SelectedIndex >= 0 && ReferenceEquals(_list.Data?[_list.SelectedIndex], m_context));
        _animator.SetIntegerSafe(NewsImportanceParameter, (int)(m_context.Important ? NewsImportance.Important : NewsImportance.Normal));
        _animator.SetBoolSafe(ReadParameter, m_context.IsRead);
        GameNewsDetailsWidget.ShowKnownPicture(m_context, _picture);
    }

    /// <summary>
    /// The row that loses the selection needs this as much as the one that gains it. No item, or
    /// one of another type, gives a null id, which equals no article's.
    /// </summary>
    void OnSelectionChanged(int index, object? item)
    {
        if (m_context != null)
            ShowHeader((item as GameNewsModel)?.NewsId == m_context.NewsId);
    }

    void ShowHeader(bool isSelected)
    {
        // The row keeps one header context and hands it in again each time; it is null before the
        // first call and has to be filled after it.
        _localeSettings.FillHeaderContextForNews(m_context, isSelected, ref _header);
        _title.SetContext(_header!);
    }
}

/*
 * Shows the list of articles on one side and the selected article on the other. Refresh decides
 * between waiting, unreachable and list, fills the list and selects an article; the selection
 * event then leads to OnSelectionChanged, which remembers the id and binds the details. News that
 * arrives later gets in only while the list is empty.
 */
using System;
using System.Linq;

namespace Vantro.Orvex.GameNews;

/// <summary>The articles, and the one that is open beside them. The list stays as it is while somebody reads.</summary>
public class GameNewsListViewController : ViewController<GameNewsContext>
{
    static readonly int StateParameter = NameHash.Of("State");

    [Stored] Animator _animator;
    [Stored] SelectableList _gameNewsList;
    [Stored] GameNewsDetailsWidget _details;
    [Stored] SceneObject _waiting;
    [Stored] SceneObject _unreachable;

    protected override void OnDidBindCanvasContext()
    {
        Hear(ref _gameNewsList.SelectedElementChangedEvent, OnSelectionChanged);
        Hear(m_context.DirtyFlagsObservable, OnNews, GameNewsContext.DirtyFlagsConsts.NEWS_LIST);
    }

    protected override void AboutToShow() => Refresh();

    void OnNews(int flags)
    {
        if (_gameNewsList.Count == 0)
            Refresh();
    }

    void Refresh()
    {
        var articles = m_context.FilteredNewsItems.ToList();
        var isThere = m_context.AllKnownNews != null;
        // While AllKnownNews is null, just one of the two notices shows. An empty but known set
        // counts as there, and leaves it to the animator.
        _waiting.SetActive(!isThere && !m_context.IsUnreachable);
        _unreachable.SetActive(!isThere && m_context.IsUnreachable);
        _animator.SceneObject.SetActive(isThere);
        _gameNewsList.ClearAndGenerateContents(this, articles);
        _gameNewsList.ResetSelection();
        _animator.SetBoolSafe(StateParameter, articles.Count > 0);
        // FindIndex gives -1 when the remembered article isn't listed, and Max turns that into 0,
        // the first.
        if (articles.Count == 0)
            _details.ReleaseDataContext();
        else
            _gameNewsList.SelectElement(Math.Max(0, articles.FindIndex(article => article.NewsId == m_context.SelectedNewsId)));
    }

    void OnSelectionChanged(int index, object? item)
    {
        if (item is not GameNewsModel article)
            return;
        m_context.SelectedNewsId = article.NewsId;
        _details.BindDataContext(this, article);
    }
}

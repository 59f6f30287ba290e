namespace Vantro.Orvex.Shop;

/// <summary>Whoever keeps the shop stands beside a shelf on which little lies, and says something about it.</summary>
public sealed class ShopKeeperViewController : ViewController<ShopSectionContext>
{
    /// <summary>More take all the room.</summary>
    const int MostOffers = 5;

    [Stored] PlaceKeeper _keeper;
    [Stored] SceneObject _words;

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, OnContextUpdated, ShopSectionContext.Elements.CurrentGroup | ShopSectionContext.Elements.List);
        OnContextUpdated(ShopSectionContext.Elements.Everything);
    }

    /// <summary>The words of a lesson stand where theirs do.</summary>
    protected override void OnUpdate() => _words.SetActive(!TutorialManager.IsLeading);

    void OnContextUpdated(int flags) => _keeper.Show(ShopSceneManager.GetSortedBundleContexts(m_context).Count is > 0 and <= MostOffers, m_context.ShopCategory.Key);
}

namespace Vantro.Orvex.Shop;

/// <summary>Says on which shelf the player is.</summary>
public class ShopTitleViewController : ViewController<ShopSectionContext>
{
    /// <summary>The title, whose identifier takes the key of the shelf.</summary>
    [Stored] TextLocalizer _title;

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, OnContextUpdateEventCallback, ShopSectionContext.Elements.CurrentGroup);
        OnContextUpdateEventCallback(ShopSectionContext.Elements.Everything);
    }

    void OnContextUpdateEventCallback(int flags) => _title.SetIdentifierParams(m_context.ShopCategory.Key);
}

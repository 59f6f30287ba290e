/*
 * Writes one quantity of an offer and its current cost, and drops the price when the context is
 * released.
 */
namespace Vantro.Orvex.Shop;

/// <summary>What so many of an offer cost.</summary>
public class BundlePriceWidget : Widget<Bundle.BundleCostHolder>
{
    [Stored] TextLocalizer _quantity;

    /// <summary>Hidden for one.</summary>
    [Stored] SceneObject _several;
    [Stored] ResourceWidget _price;

    protected override void OnAboutToReleaseContext() => _price.Drop();

    protected override void SetWidgetData()
    {
        _several.SetActive(m_context.Quantity > 1);
        _quantity.SetTextParameters(m_context.Quantity);
        // This widget is no provider itself, so it passes on its own.
        _price.Present(DataProvider, m_context.BundleCost.CurrentCost.Cost);
    }
}

namespace Vantro.Orvex.WaveDefense.Widgets;

/// <summary>A wave, and what it brings.</summary>
public class WaveDefenseRewardItemWidget : Widget<WaveRewardContext>
{
    [Stored] TextLocalizer _header;

    /// <summary>A place for each thing. More than these aren't shown.</summary>
    [Stored] WidgetRelay[] _items = [];

    protected override void OnDidBindContext()
    {
        for (var i = 0; i < _items.Length; i++)
        {
            var isUsed = i < m_context.InventoryItems.Count;
            _items[i].SceneObject.SetActive(isUsed);
            if (!isUsed)
                continue;
            _items[i].BindDataContext(DataProvider, m_context.InventoryItems[i]);
            _items[i].RefreshAppearance();
        }

        _header.SetTextParameters(m_context.Id);
    }

    protected override void OnAboutToReleaseContext()
    {
        foreach (var item in _items)
            item.ReleaseDataContext();
    }
}

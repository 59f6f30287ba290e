namespace Vantro.Orvex.Inventories;

/// <summary>Something that may lie in a crate, and how likely it is.</summary>
public class CrateFindWidget : Widget<CrateFind>, IDataContextProvider
{
    [Stored] InventoryItemInfoWidget _thing;
    [Stored] Label _name;
    [Stored] TextLocalizer _chance;

    protected override void SetWidgetData()
    {
        _thing.Present(this, m_context.Thing);
        _name.Text = m_context.Name;
        _chance.SetTextParameters(m_context.Chance);
    }

    protected override void OnAboutToReleaseContext() => _thing.Drop();
}

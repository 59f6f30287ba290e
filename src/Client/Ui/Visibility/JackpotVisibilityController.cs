namespace Vantro.Client.UI;

/// <summary>Reveals a lucky find in another way than the rest.</summary>
public class JackpotVisibilityController : RevealerVisibilityController
{
    const int PlainEntry = 0;
    const int JackpotEntry = 1;

    [Stored] Widget<InventoryItem> _inventoryBaseWidget;

    protected override void OnEnabled()
    {
        SetEntryPoint();
        base.OnEnabled();
    }

    // The item may be bound after the tile came on.
    protected override void OnFixedUpdate() => SetEntryPoint();

    public override void Show()
    {
        SetEntryPoint();
        base.Show();
    }

    void SetEntryPoint()
    {
        if (!_doReveal)
            _visibilityInfo.EntryPoint = PlainEntry;
        else if (_inventoryBaseWidget.Context is { } item)
            _visibilityInfo.EntryPoint = item.Jackpot ? JackpotEntry : PlainEntry;
    }
}

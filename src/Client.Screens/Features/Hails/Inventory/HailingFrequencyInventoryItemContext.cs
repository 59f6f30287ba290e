namespace Vantro.Orvex.HailingFrequencies;

/// <summary>A greeting among all that there are.</summary>
public sealed class HailingFrequencyInventoryItemContext(InventoryItem hailingFrequency) : INewFlaggable
{
    /// <summary>The player wants to see it move.</summary>
    public HubEvent OnPreviewPopupRequestedEvent;

    public InventoryItem HailingFrequency => hailingFrequency;
    public long NewFlagID => hailingFrequency.Cosmetic.Id;

    /// <summary>What an explanation points at; null while the list doesn't show it.</summary>
    public Transform? TooltipTargetTransform { get; set; }

    public void RequestPreviewPopup() => OnPreviewPopupRequestedEvent.Raise();
}

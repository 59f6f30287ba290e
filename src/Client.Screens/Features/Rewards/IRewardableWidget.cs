/*
 * Shows the rarity of the bound thing through an animator and an optional label. Binding and
 * clearing both go through Show, so background, rarity state and label change together.
 */
namespace Vantro.Orvex.SharedFeatures;

/// <summary>How rare a thing is.</summary>
public class IRewardableWidget : Widget<IRewardable>
{
    const int NoRarity = -1;

    [Stored] Animator _rarityAnimator;
    [Stored(Optional = true)] TextLocalizer? _rarityLabel;

    readonly int _hasBackgroundHash = NameHash.Of("HasBG");
    readonly int _rarityStateHash = NameHash.Of("RarityState");

    protected override void SetWidgetData() => Show(true, (int)m_context.Rarity, (int)m_context.Rarity);

    /// <summary>
    /// The animator goes to 0 but the label gets -1, which keeps an empty widget's label apart from
    /// that of a thing whose rarity is 0.
    /// </summary>
    protected override void ClearWidgetData() => Show(false, 0, NoRarity);

    void Show(bool hasBackground, int rarity, int name)
    {
        _rarityAnimator.SetBoolSafe(_hasBackgroundHash, hasBackground);
        _rarityAnimator.SetIntegerSafe(_rarityStateHash, rarity);

        if (_rarityLabel != null)
            _rarityLabel.SetIdentifierParams(name);
    }
}

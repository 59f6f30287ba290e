/*
 * Fills the labels, picture and grade of one item view from the item it is given. SetWidgetData
 * fetches texts from the shared InventoryItemLocaleSettings, and Show puts the item's id and a
 * boost's value into them before a label gets them. Optional parts that the template lacks are
 * skipped.
 */
#nullable enable
using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Consumables;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Inventories;

/// <summary>A thing with its name, its picture, what it does and how many there are. A template leaves out what it has no room for.</summary>
public class InventoryItemInfoWidget : Widget<InventoryItem>
{
    static readonly int RarityParameter = NameHash.Of("Rarity");

    [Stored(Optional = true)] TextLocalizer? _name;
    [Stored] bool _useShortNameOnMainTitle;
    [Stored(Optional = true)] TextLocalizer? _description;
    [Stored(Optional = true)] TextLocalizer? _amount;
    [Stored(Optional = true)] ImageSelector? _imageSelector;
    [Stored(Optional = true)] Animator? _itemRarityBackground;
    [Stored(Optional = true)] GradeElement? _gradeElement;

    /// <summary>
    /// Handed back to GetNameContext at each refresh, which fills it anew instead of making
    /// another.
    /// </summary>
    LocaleTextContext? _nameContext;

    protected override void SetWidgetData()
    {
        var texts = InventoryItemLocaleSettings.SharedSettings;
        // Only boosts have a number to put into their texts; for all else this stays null.
        object[]? worth = m_context.ConsumableSpec is { ConsumableType: ConsumableType.Buff } boost ? [ConsumableManager.GetConsumableBuffRankedValueAtPlayerLevel(boost)] : null;
        if (_name != null)
            Show(_name, _nameContext = texts.GetNameContext(m_context, _useShortNameOnMainTitle, _nameContext), worth);
        if (_description != null)
        {
            var description = texts.GetDescriptionContext(m_context);
            // Without a description the label is switched off, since Show returns early and would
            // leave the former text standing.
            _description.SceneObject.SetActive(description != null);
            Show(_description, description, worth);
        }

        ItemPictures.Show(_imageSelector, m_context);
        if (_amount != null)
            _amount.SetTextParameters(m_context.Amount);
        if (_itemRarityBackground != null)
            _itemRarityBackground.SetIntegerSafe(RarityParameter, (int)m_context.Rarity.Value);
        _gradeElement?.SetGradeValue(m_context.Grade, m_context.ResourceData?.ResourceType ?? ResourceSubtype.None);
    }

    void Show(TextLocalizer label, LocaleTextContext? text, object[]? worth)
    {
        if (text == null)
            return;
        // Writes into the text itself, so it must be a copy and not one that the settings share. A
        // missing id counts as 0.
        text.IdentifierParameters = [m_context.IdRefs?.LocaId ?? 0];
        text.TextParameters = worth;
        label.SetContext(text);
    }
}

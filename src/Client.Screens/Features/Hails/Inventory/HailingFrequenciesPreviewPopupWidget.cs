/*
 * Fills a popup with one greeting's name, description, rarity and moving visual. Binding a context
 * only prepares the contents; ShowPopup then reveals them, and ClosePopup or the close button
 * hides them again without releasing the context.
 */
using static Vantro.Orvex.HailingFrequencies.HailingFrequenciesLocaleSettings;

namespace Vantro.Orvex.HailingFrequencies;

/// <summary>A greeting as others see it, and where it comes from.</summary>
public class HailingFrequenciesPreviewPopupWidget : Widget<HailingFrequencyItemContext>, IDataContextProvider
{
    [Stored] RectTransform _contentParentRectTransform;
    [Stored] TextLocalizer _title;
    [Stored] TextLocalizer _itemDescription;
    [Stored] TextLocalizer _itemRarity;
    [Stored] VisibilityController _infoVisibilityController;
    [Stored] GenericButtonWidget _closeButton;
    [Stored] HailingFrequenciesLocaleSettings _localeSettings;

    /// <summary>
    /// Built on first use, because it needs the stored parent transform, and then kept for later
    /// contexts.
    /// </summary>
    HailingFrequencyVisual Visual => field ??= new HailingFrequencyVisual(this, _contentParentRectTransform);

    protected override void OnDidBindContext()
    {
        OnClick(_closeButton, ClosePopup);
        var hail = Context.HailingFrequencyCosmetic;
        _title.SetContext(Of(_localeSettings.NameTemplate, hail.IdRefs.LocaId));
        _itemDescription.SetContext(Of(_localeSettings.PreviewPopupDescription, hail.IdRefs.LocaId));
        // A rarity of 0 hides the label; 1 and above show it with the number as its parameter.
        _itemRarity.SetShown(hail.Rarity > 0);
        _itemRarity.SetContext(Of(_localeSettings.PreviewPopupRarity, (int)hail.Rarity));
        Visual.Show(hail, static _ => { });
    }

    protected override void OnAboutToReleaseContext() => Visual.Clear();

    public void ShowPopup() => _infoVisibilityController.Show();

    /// <summary>Closes it, also by a click beside it.</summary>
    public void ClosePopup() => _infoVisibilityController.Hide();
}

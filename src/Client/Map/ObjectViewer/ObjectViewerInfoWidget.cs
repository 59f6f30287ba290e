/*
 * Fills a place's translation id into the heading and text of the info area, and tells whether a
 * text exists for it. Bind the context before asking HasLocalization, because it looks up the
 * identifier as it stands after binding.
 */
namespace Vantro.Orvex.ObjectViewer;

/// <summary>What is told of a place, beside what can be done there.</summary>
public class ObjectViewerInfoWidget : Widget<IObjectViewerInfo>
{
    [Stored(Optional = true)] TextLocalizer? _infoHeadingLocalizer;
    [Stored] TextLocalizer _infoTextLocalizer;

    /// <summary>
    /// False without a context or id, which spares the lookup; an empty translation counts as none.
    /// </summary>
    public bool HasLocalization() => m_context?.TranslationId != null
        && !string.IsNullOrEmpty(LocaleUtilities.Localize(_infoTextLocalizer.IdentifierHash, _infoTextLocalizer.GetCategoryName()));

    protected override void OnDidBindContext()
    {
        // Without an id the localizers keep their earlier parameters.
        if (m_context.TranslationId is not { } id)
            return;

        foreach (var text in (TextLocalizer?[])[_infoHeadingLocalizer, _infoTextLocalizer])
        {
            if (text != null)
                text.SetIdentifierParams(id);
        }
    }
}

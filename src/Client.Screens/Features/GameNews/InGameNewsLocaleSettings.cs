/*
 * Chooses one of four list headers by selection and importance, and fills it with the article's
 * localized title and summary. The four headers and the two text templates are shared by all
 * articles and rewritten on each call, so the result is handed over through the caller's own
 * context.
 */
namespace Vantro.Orvex.GameNews;

/// <summary>What stands in the list of articles.</summary>
public class InGameNewsLocaleSettings : SettingsAsset
{
    const string _staticNewsCategory = "in_game_news";
    const string _dynamicNewsCategory = "news";

    // {0} is the article's id.
    [Stored] LocaleTextContext _summaryContext = new("summary_{0}", _dynamicNewsCategory);
    [Stored] LocaleTextContext _titleContext = new("title_{0}", _dynamicNewsCategory);

    // Each gets title and summary.
    [Stored] LocaleTextContext _headerContextNormalNotSelected = new("list_item", _staticNewsCategory);
    [Stored] LocaleTextContext _headerContextImportantNotSelected = new("list_item_important", _staticNewsCategory);
    [Stored] LocaleTextContext _headerContextNormalSelected = new("list_item_selected", _staticNewsCategory);
    [Stored] LocaleTextContext _headerContextImportantSelected = new("list_item_important_selected", _staticNewsCategory);

    /// <param name="context">Is made when it is null.</param>
    public void FillHeaderContextForNews(GameNewsModel news, bool isSelected, ref LocaleTextContext? context)
    {
        var header = (isSelected, news.Important) switch
        {
            (true, true) => _headerContextImportantSelected,
            (true, false) => _headerContextNormalSelected,
            (false, true) => _headerContextImportantNotSelected,
            _ => _headerContextNormalNotSelected
        };
        // The order counts: title is parameter 0, summary is 1.
        header.TextParameters = [TextOf(_titleContext, news), TextOf(_summaryContext, news)];
        context ??= new LocaleTextContext();
        // The next article of the same kind overwrites the header's parameters, so the caller
        // mustn't hold on to the header itself.
        context.ValueCopy(header);
    }

    static string TextOf(LocaleTextContext text, GameNewsModel news)
    {
        // Set right before localizing, as the template still has the last article's id. Article 7
        // reads title_7 and summary_7.
        text.IdentifierParameters = [news.NewsId];
        return LocaleUtilities.Localize(text, false, true);
    }
}

/*
 * Keeps the text ids for the names of the emoji groups, all in one category. EmojiManager makes a
 * context for each group from the groups' one and gives it the group's id, while the recent and
 * search result groups have fixed ids.
 */
namespace Vantro.Orvex.Emojis;

/// <summary>What the groups of emoji are called.</summary>
public class EmojisLocaleSettings : LocaleSettings
{
    const string Category = "emojis";

    [Stored] LocaleTextContext _groupsTextContext = new("emojis_group_{0}", Category);
    [Stored] LocaleTextContext _groupRecentTextContext = new("emojis_group_recent", Category);
    [Stored] LocaleTextContext _groupSearchResultsTextContext = new("emojis_group_search_results", Category);

    public LocaleTextContext GroupsTextContext => _groupsTextContext;
    public LocaleTextContext GroupRecentTextContext => _groupRecentTextContext;
    public LocaleTextContext GroupSearchResultsTextContext => _groupSearchResultsTextContext;

    /// <summary>
    /// Replaces whatever was stored with the ids written here. They repeat the defaults of the
    /// fields, so both places have to change together.
    /// </summary>
    protected override bool GenerateIdsInternal(ref string message)
    {
        (_groupsTextContext, _groupRecentTextContext, _groupSearchResultsTextContext) =
            (new LocaleTextContext("emojis_group_{0}", Category), new LocaleTextContext("emojis_group_recent", Category), new LocaleTextContext("emojis_group_search_results", Category));
        message = "[EmojisLocaleSettings] GenerateIdsInternal text generation is successful";
        return true;
    }

    protected override bool ExportIdsInternal(ref string exportResult)
    {
        exportResult = "[EmojisLocaleSettings] ExportIdsInternal text generation is successful";
        return true;
    }
}

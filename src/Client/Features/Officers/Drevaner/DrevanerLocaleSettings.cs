namespace Vantro.Orvex.Drevaner;

public class DrevanerLocaleSettings : LocaleSettings
{
    /// <summary>The heading above what a new level of a patron brings.</summary>
    [Stored] public LocaleTextContext LevelupRewardTitleContext = new("drevaner_level_up_rewards_title", "drevaner");

    protected override bool GenerateIdsInternal(ref string message)
    {
        LevelupRewardTitleContext = new LocaleTextContext("drevaner_level_up_rewards_title", "drevaner");
        message = "[DrevanerLocaleSettings] GenerateIdsInternal text generation is successful";
        return true;
    }

    protected override bool ExportIdsInternal(ref string message)
    {
        message = "[DrevanerLocaleSettings] ExportIdsInternal text generation is successful";
        return true;
    }
}

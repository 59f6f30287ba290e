namespace Vantro.Orvex.Ships.Minigames;

/// <summary>What is said in the games within the game. Copy a text before you fill it in: everybody shares these.</summary>
public class MinigamesLocaleSettings : LocaleSettings
{
    public const string MinigamesCategory = "minigames";

    /// <summary>{0} in the id is how well the player has aimed, from 0 to 3.</summary>
    [Stored] LocaleTextContext _qtePrecision = Text("precision_{0}");

    // The name of a stage: {0} in the id is its config id.
    [Stored] LocaleTextContext _titleLocale = new("title_{0}", "event") { OverrideBaseIdentifier = true };
    [Stored] LocaleTextContext _subtitleLocale = new("subtitle_{0}", "event") { OverrideBaseIdentifier = true };
    [Stored] LocaleTextContext _unlockConditionLocale = Text("unlock");
    [Stored] LocaleTextContext _rewardsTitle = Text("rewards_title");

    // Questions and errors
    [Stored] LocaleTextContext _errorPopupTitle = Text("error_title");
    [Stored] LocaleTextContext _errorPopupBody = Text("error_words");
    [Stored] LocaleTextContext _unreportedPopupBody = Text("unreported_words");
    [Stored] LocaleTextContext _skipStageDuringFtuePopupTitle = Text("skip_first_title");
    [Stored] LocaleTextContext _skipStageDuringFtuePopupBody = Text("skip_first_words");
    [Stored] LocaleTextContext _skipStagePopupTitle = Text("skip_title");
    [Stored] LocaleTextContext _skipStagePopupBody = Text("skip_words");
    [Stored] LocaleTextContext _leave = Text("leave");
    [Stored] LocaleTextContext _skip = Text("skip");

    // How it ended
    [Stored] LocaleTextContext _victorySuccessTitleLocale = Text("victory");
    [Stored] LocaleTextContext _victoryPerfectTitleLocale = Text("victory_perfect");
    [Stored] LocaleTextContext _defeatTitleLocale = Text("defeat");

    public LocaleTextContext QtePrecision => _qtePrecision;
    public LocaleTextContext Title => _titleLocale;
    public LocaleTextContext Subtitle => _subtitleLocale;
    public LocaleTextContext UnlockCondition => _unlockConditionLocale;
    public LocaleTextContext RewardsTitle => _rewardsTitle;
    public LocaleTextContext ErrorPopupTitle => _errorPopupTitle;
    public LocaleTextContext ErrorPopupBody => _errorPopupBody;
    public LocaleTextContext UnreportedPopupBody => _unreportedPopupBody;
    public LocaleTextContext SkipStageDuringFtuePopupTitle => _skipStageDuringFtuePopupTitle;
    public LocaleTextContext SkipStageDuringFtuePopupBody => _skipStageDuringFtuePopupBody;
    public LocaleTextContext SkipStagePopupTitle => _skipStagePopupTitle;
    public LocaleTextContext SkipStagePopupBody => _skipStagePopupBody;
    public LocaleTextContext Leave => _leave;
    public LocaleTextContext Skip => _skip;
    public LocaleTextContext VictorySuccessTitle => _victorySuccessTitleLocale;
    public LocaleTextContext VictoryPerfectTitle => _victoryPerfectTitleLocale;
    public LocaleTextContext DefeatTitle => _defeatTitleLocale;

    static LocaleTextContext Text(string identifier) => new(identifier, MinigamesCategory) { OverrideBaseIdentifier = true };
}

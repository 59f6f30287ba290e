namespace Vantro.Orvex.Treasury;

/// <summary>What is said about the treasury.</summary>
public class TreasuryLocalSettings : SettingsAsset
{
    const string Category = "treasury";

    [Stored] LocaleTextContext _titleContextNoEventsRunning = Text("treasury_about");
    [Stored] LocaleTextContext _descriptionContextNoEventsRunning = Text("treasury_about_words");
    [Stored] LocaleTextContext _titleContextTreasuryNotFull = Text("treasury_not_full");
    [Stored] LocaleTextContext _descriptionContextTreasuryNotFull = Text("treasury_not_full_words");
    [Stored] LocaleTextContext _eventEndTimerContext = Text("treasury_fill_time");
    [Stored] LocaleTextContext _requiresKeyStateTimerContext = Text("treasury_key_time");
    [Stored] LocaleTextContext _claimButtonTextContext = Text("treasury_open");

    /// <summary>Whoever keeps the treasury.</summary>
    [Stored] long _characterArtID;

    public long CharacterArtID => _characterArtID;
    public LocaleTextContext TitleContextNoEventsRunning => _titleContextNoEventsRunning;
    public LocaleTextContext DescriptionContextNoEventsRunning => _descriptionContextNoEventsRunning;
    public LocaleTextContext TitleContextTreasuryNotFull => _titleContextTreasuryNotFull;
    public LocaleTextContext DescriptionContextTreasuryNotFull => _descriptionContextTreasuryNotFull;
    public LocaleTextContext EventEndTimerContext => _eventEndTimerContext;
    public LocaleTextContext RequiresKeyStateTimerContext => _requiresKeyStateTimerContext;
    public LocaleTextContext ClaimButtonTextContext => _claimButtonTextContext;

    public static LocaleTextContext GetStateContext(TreasuryEventState state) => Text($"treasury_state_{(int)state}");

    public static LocaleTextContext GetCommentContext(TreasuryEventState state) => Text($"treasury_says_{(int)state}");

    static LocaleTextContext Text(string identifier) => new(identifier, Category) { OverrideBaseIdentifier = true };
}

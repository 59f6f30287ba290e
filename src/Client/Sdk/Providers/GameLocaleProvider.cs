/*
 * Holds the game's locale in memory and announces each accepted one; GameLocale stays null until
 * then.
 */
using System;
using System.Text.RegularExpressions;

namespace Halvane;

/// <summary>The language and country that the game shows, such as "en_US".</summary>
public partial class GameLocaleProvider
{
    public GameLocaleProvider() => OnGameLocaleChanged = locale => GameLocale = locale;

    public event Action<string> OnGameLocaleChanged;

    public string? GameLocale { get; private set; }

    public void GameLocaleChanged(string gameLocale)
    {
        if (gameLocale != null && Locale().IsMatch(gameLocale))
            OnGameLocaleChanged.Raise(gameLocale);
        else
            ZRLogger.LogError($"The game locale {gameLocale} is not a valid ISO/IEC 15897");
    }

    /// <summary>
    /// Checks the shape alone: "en_US" passes, "en-US" and "eng_US" don't. Unlike $, \z also
    /// refuses a line break at the end.
    /// </summary>
    [GeneratedRegex(@"^([\w]{2})_([\w]{2})\z")]
    private static partial Regex Locale();
}

using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Identity;

/// <summary>What people read while they sign in: content/server/sign_in.csv.</summary>
internal sealed class SignInWords(LocalServerOptions options)
{
    public const string Wait = "wait";
    public const string Full = "full";

    private readonly TaggedTexts _words = new(Path.Combine(options.ContentFolder, "server", "sign_in.csv"));

    public IReadOnlyDictionary<string, string> Languages => _words["title"].ByLanguage;

    /// <param name="language">By its two letters.</param>
    /// <param name="word">Its tag in the file.</param>
    /// <param name="wait">Stands in <see cref="Wait"/>.</param>
    public string In(string language, string word, TimeSpan wait = default)
    {
        // Whoever tries again when it says 0:00 mustn't be too early.
        var left = TimeSpan.FromSeconds(Math.Ceiling(wait.TotalSeconds));
        return string.Format(CultureInfo.InvariantCulture, _words[word].In(language), left.ToString(@"m\:ss", CultureInfo.InvariantCulture));
    }
}

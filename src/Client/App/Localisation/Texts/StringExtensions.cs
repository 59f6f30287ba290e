using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Vantro.Client.Localization;

public static partial class StringExtensions
{
    const int BufferSize = 512;

    // The main thread formats most; others must not share its builders.
    [ThreadStatic] static StringBuilderCache? _stringBuildersCache;

    public static string Format(string format, object args) => Format(format, [args]);
    public static string Format(string format, object args1, object args2) => Format(format, [args1, args2]);
    public static string Format(string format, object args1, object args2, object args3) => Format(format, [args1, args2, args3]);
    public static string Format(string format, object?[] args) => Format(null, format, args);

    /// <summary>Works as string.Format does, with builders that are used again. A text about a number of things takes the form that its first number asks for.</summary>
    /// <param name="culture">Null for the current one.</param>
    public static string Format(IFormatProvider? culture, string format, object?[] args)
    {
        if (format.Contains(CountedText.Between, StringComparison.Ordinal))
            format = CountedText.For(LocaleUtilities.GetCurrentCulture().TwoLetterISOLanguageName, FirstNumber(args), format);
        var cache = _stringBuildersCache ??= new StringBuilderCache(BufferSize);
        var builder = cache.Pick();
        try
        {
            var text = builder.AppendFormat(culture, format, args).ToString();
            return culture is CultureInfo { TwoLetterISOLanguageName: "it" } && format.Contains("l {", StringComparison.Ordinal)
                ? ArticleBeforeVowel().Replace(text, static found => found.Groups[1].Value switch { "il" => "l’", "Il" => "L’", var word => word + "l’" })
                : text;
        }
        finally
        {
            builder.Clear();
            cache.Release();
        }
    }

    static long FirstNumber(object?[] args)
    {
        var number = new BoxedDouble();
        return Array.Exists(args, one => Localizer.TryConvertToNumber(one, number)) ? (long)number.DoubleValue : 0;
    }

    /// <summary>Before eight, eighty, eleven and one, with whatever follows them: "l’8%", but "il 18%" and "il 1.200".</summary>
    [GeneratedRegex(@"\b([Ii]l|[Dd]el|[Aa]l|[Dd]al|[Nn]el|[Ss]ul) (?=8\d{0,2}(?!\d)|11(?!\d)|1(?![\d.]))")]
    private static partial Regex ArticleBeforeVowel();

    /// <summary>Takes the slashes off its end; a path of nothing but slashes is "/".</summary>
    public static string VantroTrimEndSlash(this string value) => value.TrimEnd('/') is { Length: > 0 } trimmed ? trimmed : "/";

    /// <summary>Builders in the order of their use: what formats a part of a text while that is formatted takes the next one.</summary>
    public class StringBuilderCache(int bufferSize)
    {
        readonly List<StringBuilder> _pooledItems = new();
        int _serveIndex;

        public StringBuilder Pick()
        {
            if (_serveIndex == _pooledItems.Count)
                _pooledItems.Add(new StringBuilder(bufferSize));
            return _pooledItems[_serveIndex++];
        }

        public void Release() => _serveIndex = Math.Max(0, _serveIndex - 1);

        public void ReleaseAll() => _serveIndex = 0;
    }
}

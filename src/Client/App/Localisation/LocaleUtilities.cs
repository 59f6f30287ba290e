using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Client.Localization;

/// <summary>Texts in the player's language for code that shows no label of its own.</summary>
public static partial class LocaleUtilities
{
    static LanguageManager Manager => LanguageManager.Instance;

    /// <param name="localizeTextParams">Parameters that are texts themselves are looked up first.</param>
    /// <param name="invariantCulture">Numbers among the parameters look the same everywhere.</param>
    public static string Localize(LocaleTextContext context, bool localizeTextParams, bool invariantCulture)
    {
        // Boxes among the parameters of the id may have changed since it was hashed.
        var key = context.IdentifierParameters.IsNullOrEmpty()
            ? context.IdentifierHash
            : LocaleTextContext.CalculateIdentifierHash(context.Identifier, context.IdentifierParameters);
        var text = "";
        Manager.Localize(ref text, key, context.Category);
        if (context.TextParameters.IsNullOrEmpty())
            return text;

        var parameters = localizeTextParams
            ? Array.ConvertAll(context.TextParameters, static parameter => parameter is LocaleTextContext inner ? Localize(inner, false, false) : parameter)
            : context.TextParameters;
        // What isn't written for the player's language may be read by a program.
        if (!invariantCulture)
            parameters = Array.ConvertAll(parameters, TextArguments.WithSeparators);
        return StringExtensions.Format(invariantCulture ? CultureInfo.InvariantCulture : GetCurrentCulture(), text, parameters);
    }

    /// <summary>Null before the game has begun and after it has ended.</summary>
    public static string? Localize(int key, string categoryName)
    {
        if (!LanguageManager.Initialized)
            return null;

        var text = "";
        Manager.Localize(ref text, key, categoryName);
        return text;
    }

    public static string LocalizeFormat(int key, string category, params object?[] args) => StringExtensions.Format(GetCurrentCulture(), Localize(key, category) ?? "", args);

    public static string LocalizeFormat(LocaleTextContext context, params object?[] args) => StringExtensions.Format(GetCurrentCulture(), Localize(context, false, false), args);

    /// <summary>Puts names behind each other, with the comma of the language.</summary>
    public static string List(IEnumerable<string> names) =>
        names.Aggregate("", static (list, name) => list == "" ? name : Localize(new LocaleTextContext("list_of_two", "shared_common") { TextParameters = [list, name] }, false, false));

    public static bool HasTranslation(LocaleTextContext textContext)
    {
        var text = "";
        return Manager.LocaleDB?.TryGetTranslation((long)textContext.CategoryHash, textContext.IdentifierHash, ref text) == true;
    }

    /// <summary>Takes over the first choice, or what there is instead where that has no text. The parameters of the id stay.</summary>
    public static void GetLocaleTextContextWithFallback(
        LocaleTextContext firstChoice, LocaleTextContext fallback, object?[] identifierParams, ref LocaleTextContext targetContext)
    {
        targetContext.ValueCopy(firstChoice);
        if (!identifierParams.IsNullOrEmpty())
            targetContext.ApplyIdentifierParameters(identifierParams);
        if (!HasTranslation(targetContext))
            targetContext.ValueCopy(fallback, copyParameters: false);
    }
}

namespace Vantro.Orvex.Login;

/// <param name="Language">Its code in lower case.</param>
public record LanguageToStringMapping(string Language, string Translation);

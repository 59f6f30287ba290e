namespace Vantro.Client.Core;

public class Locale
{
    public LanguageManager LanguageManager => LanguageManager.Instance;
}

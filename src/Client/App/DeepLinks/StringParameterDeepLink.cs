namespace Vantro.Client.DeepLinking;

/// <summary>Leads to a section that makes sense of any text by itself.</summary>
public class StringParameterDeepLink : BaseDeepLink
{
    public override ValidationResult Validate(object? parameter) => Check<string>(parameter, static _ => true);
}

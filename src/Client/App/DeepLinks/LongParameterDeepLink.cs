namespace Vantro.Client.DeepLinking;

/// <summary>Leads to a section that makes sense of any number by itself.</summary>
public class LongParameterDeepLink : BaseDeepLink
{
    public override ValidationResult Validate(object? parameter) => Check<long>(parameter, static _ => true);
}

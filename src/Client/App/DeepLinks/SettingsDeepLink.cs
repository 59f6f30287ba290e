namespace Vantro.Client.DeepLinking;

/// <summary>Leads to one page of the settings, by its place in the list.</summary>
public class SettingsDeepLink : BaseDeepLink
{
    public override ValidationResult Validate(object? parameter)
    {
        if (!ValidateSerializedData() || ParameterType != ParameterType.Long || parameter is null)
            return ValidationResult.SerializedDataInvalid;

        return SectionID == SectionID.GameSettings ? ValidationResult.Ok : ValidationResult.SectionIDInvalid;
    }
}

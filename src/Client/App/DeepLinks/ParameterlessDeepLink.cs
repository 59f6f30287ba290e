namespace Vantro.Client.DeepLinking;

public class ParameterlessDeepLink : BaseDeepLink
{
    public override ValidationResult Validate(object? parameter) =>
        ValidateSerializedData() && ParameterType == ParameterType.None ? ValidationResult.Ok : ValidationResult.SerializedDataInvalid;

    /// <summary>As a fallback it gets the parameter of another link.</summary>
    public override SectionData GetSectionData(object? parameter) => new() { Section = SectionID };
}

namespace Vantro.Client.DeepLinking;

/// <summary>Leads to the player's alliance, or to those that are open.</summary>
public class AllianceDeepLink : BaseDeepLink
{
    public override ValidationResult Validate(object? parameter) =>
        !ValidateSerializedData() || ParameterType != ParameterType.None ? ValidationResult.SerializedDataInvalid
        : SectionID is SectionID.Alliance_Main or SectionID.Alliance_Join ? ValidationResult.Ok
        : ValidationResult.SectionIDInvalid;

    public override SectionData GetSectionData(object? parameter)
    {
        var own = LocalPlayer.Alliance;
        return new() { Section = own == null ? SectionID.Alliance_Join : SectionID, Parameter = own! };
    }
}

namespace Vantro.Client.DeepLinking;

/// <summary>Opens the help for players.</summary>
public class ShowHelpDeepLink : BaseDeepLink
{
    protected static ICustomerSupportApi? Support => CustomerSupportPackage.CustomerSupportApi;

    public override ValidationResult Validate(object? parameter) =>
        !ValidateSerializedData() || ParameterType != ParameterType.None ? ValidationResult.SerializedDataInvalid
        : Support is { IsAvailable: true } ? ValidationResult.Ok
        : ValidationResult.DataDoesNotExist;

    public override bool Trigger(object? parameter)
    {
        Support?.ShowHelp();
        return true;
    }
}

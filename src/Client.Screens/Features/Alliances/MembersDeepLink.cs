namespace Vantro.Client.DeepLinking;

/// <summary>Leads to what only members of an alliance have.</summary>
public class MembersDeepLink : ParameterlessDeepLink
{
    public override ValidationResult Validate(object? parameter) =>
        LocalPlayer.Alliance == null ? ValidationResult.NotAllowed : base.Validate(parameter);
}

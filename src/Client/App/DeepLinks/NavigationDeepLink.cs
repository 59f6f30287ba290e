namespace Vantro.Client.DeepLinking;

/// <summary>Leads to a star system: into it, or to its star in the galaxy. Without a parameter it is the player's own, with -1 the one on view last.</summary>
public class NavigationDeepLink : BaseDeepLink
{
    public override ValidationResult Validate(object? parameter)
    {
        if (!ValidateSerializedData())
            return ValidationResult.SerializedDataInvalid;
        if (SectionID is not (SectionID.Navigation_Galaxy or SectionID.Navigation_System))
            return ValidationResult.SectionIDInvalid;
        if (ParameterType == ParameterType.None)
            return ValidationResult.Ok;

        return parameter is long system && (system == NodeAddress.InvalidNodeIdValue || Exists(system)) ? ValidationResult.Ok : ValidationResult.DataDoesNotExist;
    }

    public override bool Trigger(object? parameter)
    {
        var system = ParameterType == ParameterType.None ? NodeAddress.InvalidNodeIdValue
            : parameter is NodeAddress.InvalidNodeIdValue && Exists(SystemManager.Instance.ActiveSystemId) ? SystemManager.Instance.ActiveSystemId
            : parameter is long named ? named : NodeAddress.InvalidNodeIdValue;
        NavigationSectionManager.ChangeNavigationSection(SectionID, system);
        return true;
    }

    static bool Exists(long system) => GameWorldManager.Instance.TryGetGalaxyNode(system, out _);
}

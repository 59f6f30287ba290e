using Vantro.Client.Sections;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.DeepLinking;

/// <summary>Leads to a star system: into it, or to its star in the galaxy. Without a parameter it is the player's own.</summary>
public class MapDeepLink : BaseDeepLink
{
    public override ValidationResult Validate(object parameter)
    {
        if (!ValidateSerializedData())
            return ValidationResult.SerializedDataInvalid;
        if (SectionID is not (SectionID.Navigation_Galaxy or SectionID.Navigation_System))
            return ValidationResult.SectionIDInvalid;
        if (ParameterType == ParameterType.None)
            return ValidationResult.Ok;

        return parameter is long system && GameWorldManager.Instance.TryGetGalaxyNode(system, out _) ? ValidationResult.Ok : ValidationResult.DataDoesNotExist;
    }

    public override bool Trigger(object parameter)
    {
        NavigationSectionManager.ChangeNavigationSection(SectionID, parameter as long? ?? NodeAddress.InvalidNodeIdValue);
        return true;
    }
}

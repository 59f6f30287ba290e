namespace Vantro.Client.DeepLinking;

/// <summary>Leads to the ships that can be built, or to one of them by its blueprint.</summary>
public class ShipConstructionDeepLink : BaseDeepLink
{
    public override ValidationResult Validate(object? parameter)
    {
        if (!ValidateSerializedData() || ParameterType == ParameterType.Long && parameter is not long)
            return ValidationResult.SerializedDataInvalid;
        if (SectionID is not (SectionID.ShipConstruction_Details or SectionID.ShipConstruction_HullSelection))
            return ValidationResult.SectionIDInvalid;
        if (ParameterType != ParameterType.Long)
            return ValidationResult.Ok;

        return Hub.ShipConstructionManager.GetBlueprintSpec((long)parameter!) is not { } blueprint ? ValidationResult.DataDoesNotExist
            : blueprint.CanView(LocalPlayer.Level) ? ValidationResult.Ok
            : ValidationResult.NotAllowed;
    }

    public override SectionData GetSectionData(object? parameter)
    {
        if (SectionID == SectionID.ShipConstruction_Details && parameter is long id)
            parameter = Hub.ShipConstructionManager.GetAllHullBlueprints(true, false, true).FindLast(item => item.ID == id) ?? parameter;
        return base.GetSectionData(parameter);
    }
}

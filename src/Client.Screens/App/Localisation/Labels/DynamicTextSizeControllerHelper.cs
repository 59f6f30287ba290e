namespace Vantro.Client.UI;

/// <summary>Joins the label beside it to a group of one size for as long as it can be seen.</summary>
public class DynamicTextSizeControllerHelper : Behaviour
{
    [Stored] DynamicTextSizeController _dynamicTextSizeController;
    [Stored] TextLocalizer _localizer;

    protected override void OnEnabled() => _dynamicTextSizeController.AddObject(_localizer);

    protected override void OnDisabled() => _dynamicTextSizeController.RemoveObject(_localizer);
}

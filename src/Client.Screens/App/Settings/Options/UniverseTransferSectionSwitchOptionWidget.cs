namespace Vantro.Orvex.GameSettings;

public class UniverseTransferSectionSwitchOptionWidget : NavigationOptionWidget<UniverseSelectionItemOptionContext>
{
    [Stored] TextLocalizer _serverName;
    [Stored] TextLocalizer _serverRegion;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _serverName.SetContext(Context.NameContext);
        _serverRegion.SetContext(Context.RegionContext);
    }

    protected override void Go() => Context.SectionId.Enter();
}

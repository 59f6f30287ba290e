namespace Vantro.Orvex.Starbase;

/// <summary>What the buttons of modules say: the first level is built, all others are upgrades.</summary>
public class StarbaseModuleActionLocaleSetting : ActionLocaleSetting
{
    [Stored] GenericButtonContext _actionOnFirstLevel = new();
    [Stored] string _buildInProgressKey = "build_in_progress";

    public GenericButtonContext ActionOnFirstLevel => _actionOnFirstLevel;
    public string BuildInProgressKey => _buildInProgressKey;

    public override bool TryGetButtonLabelForStatus(ActionStatus status, ref GenericButtonContext? result)
    {
        if (status != ActionStatus.Ready_Minimum)
            return base.TryGetButtonLabelForStatus(status, ref result);

        result = _actionOnFirstLevel;
        return true;
    }
}

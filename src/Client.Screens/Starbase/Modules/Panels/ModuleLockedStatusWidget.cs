namespace Vantro.Orvex.Starbase;

/// <summary>Whether a module stands already.</summary>
public class ModuleLockedStatusWidget : Widget<ModuleData>
{
    const string RefineryUnlockedParameterName = "{0}Unlocked";

    [Stored] Animator _animator;

    /// <summary>How the animator calls the module.</summary>
    [Stored] string _moduleParamName = "";

    AnimatorParameterInfo _refineryBoolParamInfo;

    protected override void OnStarted()
    {
        _refineryBoolParamInfo = new AnimatorParameterInfo(_animator, string.Format(RefineryUnlockedParameterName, _moduleParamName), true);
        RefreshAppearance();
    }

    protected override void SetWidgetData() => _animator.SetParameter(_refineryBoolParamInfo, m_context.CurrentLevel > 0);

    protected override void ClearWidgetData() => _animator.SetParameter(_refineryBoolParamInfo, false);
}

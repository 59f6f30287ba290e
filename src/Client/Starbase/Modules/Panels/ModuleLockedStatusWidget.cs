/*
 * Drives one boolean parameter of an animator from the module's level: true above level 0, false
 * at 0 or once the widget's data is cleared.
 */
#nullable enable
using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Starbase;

/// <summary>Tells an animator whether a module is built.</summary>
public class ModuleLockedStatusWidget : Widget<ModuleData>
{
    const string RefineryUnlockedParameterName = "{0}Unlocked";

    [Stored] Animator _animator = null!;

    /// <summary>Stands before "Unlocked" in the parameter's name.</summary>
    [Stored] string _moduleParamName = "";

    AnimatorParameterInfo _refineryBoolParamInfo;

    protected override void OnStarted()
    {
        base.OnStarted();
        // With "Lab" as _moduleParamName the parameter is "LabUnlocked". The name is put together
        // only here, so a later change to the field has no effect.
        _refineryBoolParamInfo = new AnimatorParameterInfo(_animator, string.Format(RefineryUnlockedParameterName, _moduleParamName), true);
        RefreshAppearance();
    }

    protected override void SetWidgetData() => _animator.SetParameter(_refineryBoolParamInfo, m_context.CurrentLevel > 0);

    protected override void ClearWidgetData() => _animator.SetParameter(_refineryBoolParamInfo, false);
}

namespace Vantro.Orvex.Starbase;

/// <summary>Tells a module whether the games within the game are open to the player.</summary>
public class MinigameLockedStatusWidget : Widget<MinigameLockedData>
{
    const string UnlockedParameterName = "{0}Unlocked";

    [Stored] Animator _animator;

    /// <summary>How the animator calls the module.</summary>
    [Stored] string _moduleParamName = "";

    AnimatorParameterInfo _lockedParamInfo;

    protected override void OnStarted()
    {
        _lockedParamInfo = new AnimatorParameterInfo(_animator, string.Format(UnlockedParameterName, _moduleParamName), true);
        BindDataContext(null, new MinigameLockedData());
        RefreshAppearance();
    }

    protected override void SetWidgetData() => _animator.SetParameter(_lockedParamInfo, MinigamesManager.Instance.IsFeatureEnabled && GetPlayerLevel() < m_context.GetMaxLevel());
    protected override void ClearWidgetData() => _animator.SetParameter(_lockedParamInfo, false);

    static int GetPlayerLevel() => LocalPlayer.Level;
}

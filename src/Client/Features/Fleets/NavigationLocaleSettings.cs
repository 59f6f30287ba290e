namespace Vantro.Orvex.Navigation;

/// <summary>What the player is asked before an order that costs something else: a place in an attack, or the ships' counters.</summary>
public class NavigationLocaleSettings : SettingsAsset
{
    [Stored] MessageBoxContext _leavingArmadaWhenLeavingSystemContext = null!;
    [Stored] MessageBoxContext _leavingArmadaWhenCancellingCourseContext = null!;
    [Stored] MessageBoxContext _recallWhenArmadaIsActiveContext = null!;
    [Stored] MessageBoxContext _leavingAssaultWhenLeavingSystemContext = null!;
    [Stored] MessageBoxContext _leavingAssaultWhenCancellingCourseContext = null!;
    [Stored] MessageBoxContext _recallWhenAssaultIsActiveContext = null!;
    [Stored] MessageBoxContext _loseStatusCountersOnRecallMessageBoxContext = null!;
    [Stored] LocaleTextContext _fleetCommonNameLongLocaleTextContext = new("fleet_common_name_{0}_long", "fleet_names");
    [Stored] LocaleTextContext _statusCounterNameLocaleTextContext = new("status_counter_name_{0}", "ships");

    public MessageBoxContext LoseStatusCountersOnRecallMessageBoxContext => _loseStatusCountersOnRecallMessageBoxContext;
    public LocaleTextContext FleetCommonNameLongLocaleTextContext => _fleetCommonNameLongLocaleTextContext;
    public LocaleTextContext StatusCounterNameLocaleTextContext => _statusCounterNameLocaleTextContext;

    /// <param name="isASBTarget">The attack is on an alliance's station.</param>
    public MessageBoxContext GetLeavingAttackWhenLeavingSystemContext(bool isASBTarget) =>
        isASBTarget ? _leavingAssaultWhenLeavingSystemContext : _leavingArmadaWhenLeavingSystemContext;

    /// <inheritdoc cref="GetLeavingAttackWhenLeavingSystemContext"/>
    public MessageBoxContext GetLeavingAttackWhenCancellingCourseContext(bool isASBTarget) =>
        isASBTarget ? _leavingAssaultWhenCancellingCourseContext : _leavingArmadaWhenCancellingCourseContext;

    /// <inheritdoc cref="GetLeavingAttackWhenLeavingSystemContext"/>
    public MessageBoxContext GetRecallWhenAttackIsActiveContext(bool isASBTarget) =>
        isASBTarget ? _recallWhenAssaultIsActiveContext : _recallWhenArmadaIsActiveContext;
}

/*
 * Gives the confirmation boxes and text patterns for recalling a fleet, leaving a system or
 * cancelling a course. The boxes for the three attack cases are stored in pairs, one for an armada
 * and one for an assault, and three methods pick from a pair by isASBTarget alone. Nothing here
 * shows a box or fills in a pattern; that is left to the caller.
 */
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

/// <summary>What the player is asked before an order costs a fleet something.</summary>
public class NavigationLocaleSettings : SettingsAsset
{
    /// <summary>
    /// Each armada box has its assault twin below. A new case needs both, and a method that chooses
    /// between them, or one kind of attack is asked about in the other's words.
    /// </summary>
    [Stored(Optional = true)] MessageBoxContext _leavingArmadaWhenLeavingSystemContext;
    [Stored(Optional = true)] MessageBoxContext _leavingArmadaWhenCancellingCourseContext;
    [Stored(Optional = true)] MessageBoxContext _recallWhenArmadaIsActiveContext;
    [Stored(Optional = true)] MessageBoxContext _leavingAssaultWhenLeavingSystemContext;
    [Stored(Optional = true)] MessageBoxContext _leavingAssaultWhenCancellingCourseContext;
    [Stored(Optional = true)] MessageBoxContext _recallWhenAssaultIsActiveContext;
    [Stored(Optional = true)] MessageBoxContext _loseStatusCountersOnRecallMessageBoxContext;
    /// <summary>
    /// A number takes the place of {0}: for the fleet index 2 the key becomes
    /// fleet_common_name_2_long.
    /// </summary>
    [Stored] LocaleTextContext _fleetCommonNameLongLocaleTextContext = new("fleet_common_name_{0}_long", "fleet_names");
    [Stored] LocaleTextContext _statusCounterNameLocaleTextContext = new("status_counter_name_{0}", "ships");

    public MessageBoxContext LoseStatusCountersOnRecallMessageBoxContext => _loseStatusCountersOnRecallMessageBoxContext;

    /// <summary>By the fleet's index.</summary>
    public LocaleTextContext FleetCommonNameLongLocaleTextContext => _fleetCommonNameLongLocaleTextContext;

    /// <summary>By the counter's status id.</summary>
    public LocaleTextContext StatusCounterNameLocaleTextContext => _statusCounterNameLocaleTextContext;

    /// <param name="isASBTarget">The armada goes against an alliance's station, and is called an assault.</param>
    public MessageBoxContext GetLeavingAttackWhenLeavingSystemContext(bool isASBTarget) =>
        isASBTarget ? _leavingAssaultWhenLeavingSystemContext : _leavingArmadaWhenLeavingSystemContext;

    /// <inheritdoc cref="GetLeavingAttackWhenLeavingSystemContext"/>
    public MessageBoxContext GetLeavingAttackWhenCancellingCourseContext(bool isASBTarget) =>
        isASBTarget ? _leavingAssaultWhenCancellingCourseContext : _leavingArmadaWhenCancellingCourseContext;

    /// <inheritdoc cref="GetLeavingAttackWhenLeavingSystemContext"/>
    public MessageBoxContext GetRecallWhenAttackIsActiveContext(bool isASBTarget) =>
        isASBTarget ? _recallWhenAssaultIsActiveContext : _recallWhenArmadaIsActiveContext;
}

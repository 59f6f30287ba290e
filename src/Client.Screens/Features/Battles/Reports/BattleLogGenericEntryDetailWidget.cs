/*
 * Shows one battle action as a line of the log. OnCreated prepares the animator's parameters;
 * binding a context then sets them, hides what only some entries use and calls the Show method
 * that fits the type of ActionData. Attacks and charges sort their ships into the two halves with
 * Sides, and ShowNames labels the halves. The helpers read m_context to learn who acts, so they
 * need a bound context. Texts are made by copying contexts from _localeSettings and adding the
 * entry's own parameters.
 */
using System;
using System.Linq;

namespace Vantro.Orvex.Combat;

/// <summary>
/// A line of a battle's log, with the player's side on one half and the opponent's on the other. "player" and "enemy" in the ids of its texts
/// say who acts.
/// </summary>
public partial class BattleLogGenericEntryDetailWidget : Widget<BattleAction>
{
    const string _playerKey = "player";
    const string _enemyKey = "enemy";

    // As wide as the bar of the hardest hit.
    const float HitWidth = 286;

    // Round titles have buttons for those before and after them.
    const int SingleRound = 0;
    const int FirstRound = 1;
    /// <summary>
    /// A round with others on both sides of it.
    /// </summary>
    const int MiddleRound = 2;
    const int FinalRound = 3;

    [Stored] Animator _animator;
    [Stored] TextLocalizer _playerName;
    /// <summary>
    /// Filled by index from the contexts in the settings. In an attack the first three also belong
    /// to the three parts of the hit bar.
    /// </summary>
    [Stored] TextLocalizer[] _playerLines = [];
    [Stored] TextLocalizer _opponentName;
    [Stored] TextLocalizer[] _opponentLines = [];
    /// <summary>
    /// The first takes an ability's title or a ship's fate, the second an ability's description.
    /// </summary>
    [Stored] TextLocalizer[] _playerAbilityAndStatusLines = [];
    [Stored] TextLocalizer[] _opponentAbilityAndStatusLines = [];

    /// <summary>Whose talent took effect.</summary>
    [Stored] ImageSelector _playerOfficer;

    /// <inheritdoc cref="_playerOfficer"/>
    [Stored] ImageSelector _opponentOfficer;

    /// <summary>A bar for the hit that the side has taken: what was warded off, what the shield held, what the hull took.</summary>
    [Stored] SceneObject _playerHit;

    /// <inheritdoc cref="_playerHit"/>
    [Stored] SceneObject _opponentHit;

    /// <summary>Marks a critical hit of the side.</summary>
    [Stored] SceneObject _playerCritical;

    /// <inheritdoc cref="_playerCritical"/>
    [Stored] SceneObject _opponentCritical;
    [Stored] TextLocalizer _roundTitleText;

    /// <summary>What a round's title tells of hull and shield: first the player's, then the opponent's.</summary>
    [Stored] SceneObject[] _conditions = [];

    /// <inheritdoc cref="_conditions"/>
    [Stored] TextLocalizer[] _conditionNumbers = [];
    [Stored] BattleLogLocaleSettings _localeSettings;
    [Stored] GenericButtonWidget _pageUpButton;
    [Stored] GenericButtonWidget _pageDownButton;
    /// <summary>
    /// Holds the index that the page buttons of a round title step up and down.
    /// </summary>
    [Stored] JumpToPositionScriptableObject _autoScroller;

    /// <summary>
    /// These are made once in OnCreated and used again whenever a context is bound.
    /// </summary>
    AnimatorParameterInfo _arrowStateParamInfo;
    AnimatorParameterInfo _logTypeParamInfo;
    AnimatorParameterInfo _isPlayerActionParamInfo;
    AnimatorParameterInfo _roundButtonLayoutParameterInfo;

    /// <summary>
    /// Goes into the ids of texts, so that the same context yields one wording for the player and
    /// another for the enemy.
    /// </summary>
    string ActingKey => m_context.IsPlayerAction ? _playerKey : _enemyKey;
    string OtherKey => m_context.IsPlayerAction ? _enemyKey : _playerKey;
    TextLocalizer[] ActingStatusLines => m_context.IsPlayerAction ? _playerAbilityAndStatusLines : _opponentAbilityAndStatusLines;
    static SpecManager Specs => SpecManager.Instance;

    protected override void OnCreated()
    {
        // The names have to match the parameters of the animator's controller.
        _arrowStateParamInfo = new AnimatorParameterInfo(_animator, "ArrowState", true);
        _logTypeParamInfo = new AnimatorParameterInfo(_animator, "LogType");
        _isPlayerActionParamInfo = new AnimatorParameterInfo(_animator, "IsPlayerAction");
        _roundButtonLayoutParameterInfo = new AnimatorParameterInfo(_animator, "RoundDisplayed");
    }

    protected override void OnDidBindContext()
    {
        // 0 and 1 for the player's side, 2 and 3 for the other; the second of each points at the target.
        var isAimed = m_context.ActionType is BattleActionType.Attack or BattleActionType.ChargingWeapons;
        // The animator gets the side, the kind of entry and the arrow before the texts are filled
        // in.
        _animator.SetParameter(_isPlayerActionParamInfo, m_context.IsPlayerAction);
        _animator.SetParameter(_logTypeParamInfo, (int)m_context.ActionType);
        // An opponent's attack gives 2 + 1 = 3, a player's ability 0 + 0 = 0.
        _animator.SetParameter(_arrowStateParamInfo, (m_context.IsPlayerAction ? 0 : 2) + (isAimed ? 1 : 0));

        // Portraits, hit bars and critical marks start hidden, and the cases below switch on what
        // they need. Otherwise those of an entry bound earlier would stay visible.
        _playerOfficer.SetShown(false);
        _opponentOfficer.SetShown(false);
        foreach (var mark in new[] { _playerHit, _opponentHit, _playerCritical, _opponentCritical })
            mark.SetActive(false);
        // One line tells what became of a ship, and stands in the middle.
        foreach (var more in ActingStatusLines.Skip(1))
            more.SetShown(m_context.ActionData is not BattleActionShipData);
        // The type of the data chooses the case, while ActionType only refines it. Data that is
        // null or of another type ends in the error.
        switch (m_context.ActionData)
        {
            case BattleActionAttackData attack:
                ShowAttack(attack);
                break;
            case BattleActionShipData ship:
                ShowShipStatus(ship);
                break;
            case OfficerEvent officer:
                ShowOfficerAbility(officer);
                break;
            case ForbiddenTechEvent tech:
                ShowForbiddenTech(tech);
                break;
            case BattleActionChargeWeaponsData charge:
                ShowCharge(charge);
                break;
            case BattleRoundDivider round:
                ShowRound(round);
                break;
            default:
                Debug.LogErrorFormat("{0}::Cannot process battle action of type {1}", GetType().Name, m_context.ActionType);
                break;
        }
    }

    void ShowAttack(BattleActionAttackData attack)
    {
        // Own is the ship on the player's half, whoever fires: when the opponent attacks, it is
        // the target.
        var (own, other) = Sides(attack.AttackerShipLocaId, attack.TargetShipLocaId);
        // The acting half gets the attacker's texts and the other half the target's. This has to
        // come before the parts are faded below, because ShowLines makes the lines opaque again.
        ShowLines(_playerLines, GetLineContexts(m_context.IsPlayerAction, attack.CriticalHit), attack, own);
        ShowLines(_opponentLines, GetLineContexts(!m_context.IsPlayerAction, attack.CriticalHit), attack, other);
        ShowNames(own, other);
        // The same two go on: one reads the bars below each other.
        if (attack.GoesOn)
        {
            // Has to follow ShowNames, which switches both labels on.
            _playerName.SetShown(false);
            _opponentName.SetShown(false);
        }

        (m_context.IsPlayerAction ? _playerCritical : _opponentCritical).SetActive(attack.CriticalHit);
        // The bar belongs to the side that was hit, which is the one that doesn't act.
        var (hit, lines) = m_context.IsPlayerAction ? (_opponentHit, _opponentLines) : (_playerHit, _playerLines);
        hit.SetActive(true);
        // The order is that of the bar's first three children and of the target's first three
        // lines.
        ReadOnlySpan<long> parts = [attack.MitigatedDamage, attack.ShieldDamageTaken, attack.HullDamageTaken];
        for (var i = 0; i < parts.Length; i++)
        {
            var part = hit.Transform.Children[i].SceneObject;
            part.SetActive(parts[i] > 0);
            // Widths are relative to HardestHit: with 2000 as the hardest, a part of 500 is 286 *
            // 500 / 2000 = 71.5 wide. The minimum of 1 avoids a division by zero when no hit did
            // damage.
            part.GetComponent<LayoutElement>()!.PreferredWidth = HitWidth * parts[i] / Math.Max(1, attack.HardestHit);
            if (i < lines.Length)
                Fade(lines[i], parts[i] > 0 ? 1 : 0);
        }
    }

    /// <summary>
    /// A critical hit changes only the attacker's wording; the target's lines are the same either
    /// way.
    /// </summary>
    LocaleTextContext[] GetLineContexts(bool isAttacker, bool isCritical) =>
        !isAttacker ? _localeSettings.TargetAttackLines : isCritical ? _localeSettings.AttackerCriticalAttackLines : _localeSettings.AttackerAttackLines;

    /// <summary>Places of the texts: the ship, all damage, that to hull and shield, what was warded off, and the same of quarrant weapons.</summary>
    void ShowLines(TextLocalizer[] lines, LocaleTextContext[] contexts, BattleActionAttackData attack, long ship)
    {
        // Lines without a context are switched off, and contexts beyond the last line are left
        // out.
        for (var i = 0; i < lines.Length; i++)
        {
            lines[i].SceneObject.SetActive(i < contexts.Length);
            // An attack bound earlier may have faded this line.
            Fade(lines[i], 1);
            if (i < contexts.Length)
                lines[i].SetContext(new LocaleTextContext(contexts[i])
                {
                    IdentifierParameters = [ActingKey],
                    TextParameters =
                    [
                        ShipName(ship), attack.StandardDamageDealt, attack.HullDamageTaken, attack.ShieldDamageTaken, attack.MitigatedDamage, attack.QuarrantDamageTaken,
                        attack.MitigatedQuarrantDamage, attack.QuarrantDamageDealt
                    ]
                });
        }
    }

    /// <summary>
    /// Changes only the alpha, so the line's object stays active and keeps its place in a layout.
    /// </summary>
    static void Fade(TextLocalizer line, float strength)
    {
        var label = line.GetComponent<Label>()!;
        label.Color = label.Color with { A = strength };
    }

    void ShowCharge(BattleActionChargeWeaponsData charge)
    {
        // Sorts the ships by half, as for an attack, so that each name stands on its owner's side.
        var (own, other) = Sides(charge.AttackerShipLocaId, charge.TargetShipLocaId);
        ShowNames(own, other);
        // Only the first line of the acting half is used. The loops go over both halves to switch
        // off what an attack may have left on, and comparing the arrays tells which half acts.
        var lines = m_context.IsPlayerAction ? _playerLines : _opponentLines;
        for (var i = 0; i < _playerLines.Length; i++)
            _playerLines[i].SceneObject.SetActive(lines == _playerLines && i == 0);
        for (var i = 0; i < _opponentLines.Length; i++)
            _opponentLines[i].SceneObject.SetActive(lines == _opponentLines && i == 0);
        // A layout without lines for this side shows just the names.
        if (lines is not [var line, ..])
            return;
        Fade(line, 1);
        // The charge is a share, so 0.75 is passed as 75. The line is made opaque first, as it may
        // have been faded.
        line.SetContext(new LocaleTextContext(_localeSettings.ChargingLocaleContext) { IdentifierParameters = [ActingKey], TextParameters = [charge.ChargePercentage * 100] });
    }

    void ShowShipStatus(BattleActionShipData ship)
    {
        // The text stands on the acting side but tells of the other side's ship, hence OtherKey:
        // when the player acts, the id gets "enemy". ActionType separates a lost shield from a
        // lost ship.
        if (ActingStatusLines is [var line, ..])
            line.SetContext(new LocaleTextContext(m_context.ActionType == BattleActionType.ShieldDepleted ? _localeSettings.ShieldDepletedContext : _localeSettings.ShipDestroyedContext)
            {
                IdentifierParameters = [OtherKey], TextParameters = [ShipName(ship.ShipLocaId)]
            });
        ShowNames(ship.ShipLocaId, ship.ShipLocaId);
    }

    void ShowRound(BattleRoundDivider round)
    {
        // The order of the tests matters. A single round would otherwise count as the final one,
        // since 1 of 1 is also the last. Of five rounds, 1 gives FirstRound, 3 MiddleRound and 5
        // FinalRound.
        _animator.SetParameter(_roundButtonLayoutParameterInfo, round.MaxRounds < 2 ? SingleRound
            : round.RoundNumber == round.MaxRounds ? FinalRound
            : round.RoundNumber < 2 ? FirstRound : MiddleRound);
        OnClick(_pageUpButton, _autoScroller.IncrementIndex);
        OnClick(_pageDownButton, _autoScroller.DecrementIndex);

        _roundTitleText.SetContext(new LocaleTextContext(_localeSettings.RoundTitleContext) { TextParameters = [round.RoundNumber, round.MaxRounds] });
        // The values go by index to _conditions and _conditionNumbers, so both must keep this
        // order. There can be at most four conditions, each with a number.
        ReadOnlySpan<float?> left = [round.Own.Hull, round.Own.Shield, round.Other.Hull, round.Other.Shield];
        for (var i = 0; i < _conditions.Length; i++)
        {
            // A value of null means there is nothing to tell, and hides the condition; 0 is shown
            // as empty.
            _conditions[i].SetActive(left[i] != null);
            var share = left[i] ?? 0;
            // The condition may just have been switched off, so the search has to include inactive
            // objects.
            _conditions[i].GetComponentInChildren<Image>(includeInactive: true)!.FillAmount = share;
            // What is hardly hurt isn't whole, and what is nearly lost isn't gone.
            _conditionNumbers[i].SetTextParameters(share is 0 or 1 ? share : Math.Clamp(MathF.Round(share, 2), 0.01f, 0.99f));
        }
    }

    /// <summary>First what belongs to the player's half.</summary>
    (long Own, long Other) Sides(long attacker, long target) => m_context.IsPlayerAction ? (attacker, target) : (target, attacker);

    void ShowNames(long playerShip, long opponentShip)
    {
        // Profiles come by role but ships by half, so only the profiles are swapped here. Callers
        // have to pass the ship on the player's half first.
        var (attacker, target) = (m_context.ActionData.AttackerUserProfile, m_context.ActionData.TargetUserProfile);
        ShowName(_playerName, m_context.IsPlayerAction ? attacker : target, playerShip, _playerKey);
        ShowName(_opponentName, m_context.IsPlayerAction ? target : attacker, opponentShip, _enemyKey);
    }

    /// <summary>Says in an armada whose ship it is; else the ship says enough. Only alliances' stations have no owner.</summary>
    void ShowName(TextLocalizer? label, UserProfile? profile, long ship, string key)
    {
        if (label == null)
            return;
        // An attack that goes on hides the labels, so they are switched on again for each name.
        label.SceneObject.SetActive(true);
        // The test for null has to come first, because the next one reads the profile. An armada
        // on either side is enough to add the owner's name, and a player without an alliance gets
        // an empty tag.
        if (profile == null)
            label.SetContext(_localeSettings.AllianceStarbaseLocaleTextContext);
        else if (profile.IsPlayer && (m_context.ActionData.IsAttackerArmadaMember || m_context.ActionData.IsTargetArmadaMember))
            label.SetContext(new LocaleTextContext(profile.IsLocalPlayer ? _localeSettings.LocalPlayerArmadaMemberContext : _localeSettings.ArmadaMemberContext)
            {
                IdentifierParameters = [key], TextParameters = [profile.HasAlliance ? profile.Tag : "", profile.Name, ShipName(ship)]
            });
        else
            label.SetContext(new LocaleTextContext(_localeSettings.ShipNameLogEntryContext) { TextParameters = [ShipName(ship)] });
    }

    /// <summary>
    /// Localizes the name at once, because it goes as plain text into the parameters of other
    /// contexts.
    /// </summary>
    string ShipName(long locaId) => LocaleUtilities.Localize(_localeSettings.NameOfShip(locaId), false, false);
}

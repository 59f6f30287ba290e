namespace Vantro.Client.Core.Systems;

/// <summary>Tells each new battle who is attacked, how both sides fight, and how long.</summary>
public class InjectBattleConfigSystem : RuntimeSystem
{
    [Stored][RuntimePropertyRead] IVisibleLocationDataSet _totalBattleDataSet = null!;
    [Stored] SteeringCombatConfiguration _stationCombatConfiguration = null!;
    [Stored] SteeringCombatConfiguration _allianceStationCombatConfiguration = null!;

    float _duration;

    public override void Initialize() => _duration = SpecManager.Instance.GetBattleConfig()?.CombatLengthSeconds ?? 0;

    public override void Update()
    {
        foreach (var record in _totalBattleDataSet.AddedItems)
            Prepare((BattleInstanceData)record);
    }

    public override void Destroy() => _totalBattleDataSet.Clear();

    static SteeringCombatConfiguration? ConfigurationOf(FleetDeployedData? fleet) =>
        fleet?.Hull?.IdRefs is { } refs && AssetDefinition.Find<ShipDefinition>(refs.ArtId) is { } ship && ship != null ? ship.CombatConfiguration : null;

    void Prepare(BattleInstanceData battle)
    {
        var attacker = battle.Attacker as FleetDeployedData;
        var (defender, configuration) = ((IVisibleLocationData?)null, _stationCombatConfiguration);
        if ((battle.IsStrike ? battle.DefenderId : attacker?.DeployedFleet?.ClientBattleOpponentFleetId) is { } opponent)
        {
            if (DeploymentManager.Instance.GetDeployedFleet(opponent) is not { } fleet)
                return;
            (defender, configuration) = (fleet, ConfigurationOf(fleet));
        }
        else if (ArmadaManager.Instance.IsFleetBattlingInArmada(attacker) && attacker?.ActiveArmadaAttack is { } attack)
        {
            var isAllianceStation = attack.Target?.Type == ArmadaTargetType.AllianceStation;
            defender = isAllianceStation ? attack.TargetLocationData as AllianceStarbaseData : attack.TargetLocationData as StarbaseData;
            configuration = isAllianceStation ? _allianceStationCombatConfiguration : _stationCombatConfiguration;
        }

        battle.Initialise(defender, ConfigurationOf(attacker), configuration, _duration);
    }
}

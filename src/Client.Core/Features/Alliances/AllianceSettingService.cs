/*
 * Feeds the alliance rules from the static data into one AllianceSettings object. RegisterEvents
 * signs up with the model registry for three group types, and ParseBinaryObject picks the parser
 * by type and hands the table to the matching update method. A further kind of spec needs both a
 * registration and a case.
 */
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>Keeps the rules of alliances as the static data has them.</summary>
public class AllianceSettingService(ServerContext ctx) : GSService(ctx), IBinaryDataContainer<EntityGroup, Type>
{
    /// <summary>Always the same object; it knows nothing before the static data has come.</summary>
    public AllianceSettings Settings { get; } = new();

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        // Groups of other types are passed over, and isPlayerData makes no difference.
        switch (entityGroup.Type)
        {
            case Type.AllianceRankSpecs:
                Settings.UpdateRankDetails(StaticSyncAllianceRankSpecsResponse.Parser.ParseFrom(entityGroup.Group).AllianceRankSpecs);
                break;
            case Type.AllianceLevelSpecs:
                Settings.UpdateContributions(StaticSyncAllianceLevelSpecsResponse.Parser.ParseFrom(entityGroup.Group).AllianceLevelSpecs);
                break;
            case Type.AlliancePermissionSpecs:
                Settings.UpdatePermissions(StaticSyncAlliancePermissionSpecsResponse.Parser.ParseFrom(entityGroup.Group).AlliancePermissionSpecs);
                break;
        }
    }

    protected override void RegisterEvents(ServerContext ctx) =>
        ((GameServerModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(this, Type.AllianceRankSpecs, Type.AllianceLevelSpecs, Type.AlliancePermissionSpecs);
}

using System;
using System.Linq;

namespace Vantro.Orvex.Starbase;

/// <summary>Says in a line what the module does now.</summary>
public class ModuleActionEffect : Behaviour, IStarbaseModuleAction
{
    [Stored] TextLocalizer _effectLocalizer;
    [Stored] ImageSelector _iconLocalizer;

    public void SetData(ModuleData moduleData, ModuleActionDatabaseEntry actionData)
    {
        var buff = moduleData.Buffs?.FirstOrDefault();
        _effectLocalizer.SetShown(buff != null);
        if (buff != null)
        {
            // A level's own value stands in its row. This is what the player gets, with all that research and boosts add.
            var gained = buff.ModifierType == ClientModifierType.ModResourceGeneration
                ? Math.Round(OrvexApp.Service<BuffService>().GetBuffedResourceProducerVal(buff.ModifierType, moduleData))
                : buff.Value;
            _effectLocalizer.SetIdentifierParams(gained > buff.Value ? "with_bonuses" : moduleData.ModuleID);
            _effectLocalizer.SetTextParameters(gained);
        }

        var kind = BuildingTypes.Of(moduleData.ConfigData.Type);
        var isKnown = buff != null && kind != BuildingType.Unknown;
        _iconLocalizer.SetShown(isKnown);
        if (isKnown)
            _iconLocalizer.SetIdentifierParams((int)kind);
    }
}

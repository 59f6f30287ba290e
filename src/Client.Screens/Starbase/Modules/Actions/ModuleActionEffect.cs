using System.Linq;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Starbase;

/// <summary>Says in a line what the module does now.</summary>
public class ModuleActionEffect : Behaviour, IStarbaseModuleAction
{
    [Stored(Optional = true)] TextLocalizer? _effectLocalizer;
    [Stored(Optional = true)] ImageSelector? _iconLocalizer;

    public void SetData(ModuleData moduleData, ModuleActionDatabaseEntry actionData)
    {
        var buff = moduleData.Buffs?.FirstOrDefault();
        _effectLocalizer.SetShown(buff != null);
        if (_effectLocalizer != null && buff != null)
        {
            _effectLocalizer.SetIdentifierParams(moduleData.ModuleID);
            _effectLocalizer.SetTextParameters(buff.Value);
        }

        var kind = BuildingTypes.Of(moduleData.ConfigData.Type);
        var isKnown = buff != null && kind != BuildingType.Unknown;
        _iconLocalizer.SetShown(isKnown);
        if (_iconLocalizer != null && isKnown)
            _iconLocalizer.SetIdentifierParams((int)kind);
    }
}

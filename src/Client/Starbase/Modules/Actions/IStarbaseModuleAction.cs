using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Starbase;

/// <summary>The root of an action's template.</summary>
public interface IStarbaseModuleAction
{
    void SetData(ModuleData moduleData, ModuleActionDatabaseEntry actionData);
}

/// <summary>Stands on modules that do nothing more.</summary>
public class ModuleActionNone : Behaviour, IStarbaseModuleAction
{
    public void SetData(ModuleData moduleData, ModuleActionDatabaseEntry actionData)
    {
    }
}

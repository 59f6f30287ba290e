namespace Vantro.Orvex.Starbase;

/// <summary>Stands at the root of a template for what a module offers beside its upgrade, and is told which module it is.</summary>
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

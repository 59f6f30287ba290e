namespace Vantro.Orvex.Starbase;

/// <summary>The models of the modules, by their ids.</summary>
public class ModulesIndex : AssetIndex<ModuleDefinition>;

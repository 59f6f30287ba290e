namespace Vantro.Client.Localization;

public class MaterialDatabase : AbstractLocalizationDatabase<MaterialDatabase, Material>;

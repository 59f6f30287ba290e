namespace Vantro.Client.Localization;

public class ColourDatabase : AbstractLocalizationDatabase<ColourDatabase, Color>;

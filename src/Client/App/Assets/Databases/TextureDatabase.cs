namespace Vantro.Client.Localization;

public class TextureDatabase : AbstractLocalizationDatabase<TextureDatabase, Texture>;

namespace Vantro.Client.Localization;

public class SpriteDatabase : AbstractLocalizationDatabase<SpriteDatabase, Sprite>;

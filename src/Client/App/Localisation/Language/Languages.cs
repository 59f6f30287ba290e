namespace Vantro.Client.Localization;

/// <summary>The languages of the game. The numbers stand in the players' preferences.</summary>
public enum Languages
{
    English = 0, French = 1, Italian = 2, German = 3, Spanish = 4, Russian = 5, Portuguese = 6, Japanese = 7, Korean = 8, Arabic = 9
}

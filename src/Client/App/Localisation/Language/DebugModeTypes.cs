namespace Vantro.Client.Localization;

/// <summary>What testers may see instead of texts.</summary>
public enum DebugModeTypes
{
    None = 0, ShowKeyInstead = 1, ShowXXXXInstead = 2
}

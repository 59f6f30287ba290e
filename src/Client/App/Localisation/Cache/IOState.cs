namespace Vantro.Client.Localization;

/// <summary>What happens to the files of texts right now.</summary>
public enum IOState
{
    Saving = 0, Loading = 1, Deleting = 2, Idle = 3
}

namespace Vantro.Client.DeepLinking;

/// <summary>Whether a link can be followed now, or why not.</summary>
public enum ValidationResult
{
    Ok = 0,
    SerializedDataInvalid = 1,
    SectionIDInvalid = 2,
    DataDoesNotExist = 3,
    NoFallbacks = 4,
    NotAllowed = 5
}

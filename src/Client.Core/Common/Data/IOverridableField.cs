namespace Vantro.Client.Core;

public interface IOverridableField<T>
{
    /// <summary>What the content says.</summary>
    T SerializedValue { get; }

    /// <summary>What holds now.</summary>
    T CurrentValue { get; }

    bool IsModified { get; }

    /// <summary>False when the value holds already.</summary>
    bool TrySet(T newValue);

    /// <summary>Back to the content's value; false when that holds already.</summary>
    bool TryReset();
}

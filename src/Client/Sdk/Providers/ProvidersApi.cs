namespace Halvane;

/// <summary>Lets the game or a package bring a provider of its own, before or after others use it.</summary>
public static class ProvidersApi
{
    /// <param name="isOverride">Takes the place of one that is there.</param>
    public static IAtomicReference<T> SetupProvider<T>(T provider, bool isOverride)
    {
        if (HalvaneServiceFactory.GetServiceIfExists<AtomicReference<T>>() is not { } reference)
            return HalvaneServiceFactory.Register(new AtomicReference<T>(provider));

        if (isOverride)
            reference.Set(provider);
        return reference;
    }
}

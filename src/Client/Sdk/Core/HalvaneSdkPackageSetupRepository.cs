using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Newtonsoft.Json;

namespace Halvane;

/// <summary>The packages of the SDK in the order in which they are set up. One that fails doesn't stop the others.</summary>
public static class HalvaneSdkPackageSetupRepository
{
    static readonly List<IHalvaneSdkPackageSetup> _packagesSetup = new();

    /// <summary>Puts the latest of equal priority first. The same package twice counts once.</summary>
    public static void RegisterPackage(IHalvaneSdkPackageSetup packageSetup)
    {
        var package = packageSetup.GetPackage();
        if (_packagesSetup.Exists(known => known.GetPackage().Priority == package.Priority && known.GetPackage().Equals(package)))
            return;

        var place = _packagesSetup.FindIndex(known => known.GetPackage().Priority >= package.Priority);
        _packagesSetup.Insert(place < 0 ? _packagesSetup.Count : place, packageSetup);
    }

    public static void Init() => ForAll("init", static setup => setup.Init());

    public static void AfterInit() => ForAll("afterInit", static setup => setup.AfterInit());

    /// <summary>What the packages offer the game is gone until they are set up again.</summary>
    internal static void WithdrawApis()
    {
        foreach (var api in _packagesSetup.SelectMany(static setup => setup.GetType().GetProperties(BindingFlags.Static | BindingFlags.Public)))
        {
            if (api.CanWrite && api.PropertyType.IsInterface)
                api.SetValue(null, null);
        }
    }

    /// <summary>Names and versions as a JSON object.</summary>
    public static string GetPackages() => JsonConvert.SerializeObject(
        _packagesSetup.Select(static setup => setup.GetPackage()).ToDictionary(static package => package.ShortName, static package => package.Version));

    static void ForAll(string step, Action<IHalvaneSdkPackageSetup> action)
    {
        foreach (var setup in _packagesSetup.ToArray())
        {
            try
            {
                action(setup);
            }
            catch (Exception e)
            {
                ZRLogger.LogError($"Error while doing the {step} of {setup.GetPackage().ShortName} with error: {e.Message}");
            }
        }
    }
}

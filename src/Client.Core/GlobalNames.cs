global using OverridableBool = Vantro.Client.Core.Overridable<bool>;

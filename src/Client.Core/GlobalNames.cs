global using OverridableBool = Vantro.Client.Core.Overridable<bool>;
global using OverridableInt = Vantro.Client.Core.Overridable<int>;
global using OverridableFloat = Vantro.Client.Core.Overridable<float>;
global using OverridableString = Vantro.Client.Core.Overridable<string>;
global using OverridableObjectRef = Vantro.Client.Core.Overridable<Vantro.Engine.EngineObject>;

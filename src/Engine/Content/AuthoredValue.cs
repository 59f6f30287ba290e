using System.Reflection;
using System.Xml.Linq;

namespace Vantro.Engine.Content;

/// <summary>A field that a file sets, and whose it is.</summary>
public readonly record struct AuthoredValue(AuthoredFile File, XObject Place, object Owner, FieldInfo Field);

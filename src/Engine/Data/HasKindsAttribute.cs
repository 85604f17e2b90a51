namespace Pebblewick.Engine;

/// <summary>
/// Records of this class or interface are of several kinds: the classes of its own assembly that derive from it. Each is written
/// with the name of its class as "kind"; data can name no other class.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Interface, Inherited = false)]
public sealed class HasKindsAttribute : Attribute;

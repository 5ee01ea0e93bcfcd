namespace Brimquaver.Core;

/// <summary>A base type for graphs of T. It has no members.</summary>
public class Graph<T>;

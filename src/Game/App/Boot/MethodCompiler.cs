/*
 * Compile lists the types of the given assemblies, and AddType queues their methods. CompileQueued
 * prepares each queued method, reads the calls out of its IL with FindCalls and queues the callees
 * in turn, until nothing new turns up. Open generic code can't be compiled, so it is skipped until
 * a call names it with concrete type arguments. Types and methods share the _seen set, which ends
 * recursion and prevents repeated work.
 */
using System.Buffers.Binary;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Brimquaver.App;

/// <summary>
/// Compiles the methods of assemblies without running them. It follows their calls into generic code, which the runtime compiles
/// anew for each value type, such as each enemy's enum of animations.
/// </summary>
sealed class MethodCompiler
{
    const BindingFlags _kDeclared = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>How many calls deep to follow the libraries' own generic code. Most of what lies deeper never runs.</summary>
    const int _kLibraryDepth = 4;

    readonly Dictionary<short, OperandType> _operands = typeof(OpCodes).GetFields()
        .Select(static field => (OpCode)field.GetValue(null)!)
        .ToDictionary(static code => code.Value, static code => code.OperandType);

    readonly Assembly[] _assemblies;
    readonly HashSet<MemberInfo> _seen = [];
    /// <summary>
    /// Depth is 0 for the assemblies' own methods and grows by one per library call, so library
    /// methods are queued at depths 1 to 4. The depth of the first visit counts, because _seen
    /// rejects later ones.
    /// </summary>
    readonly Queue<(MethodBase Method, int Depth)> _queue = [];

    MethodCompiler(Assembly[] assemblies) => _assemblies = assemblies;

    public static void Compile(params Assembly[] assemblies)
    {
        MethodCompiler compiler = new(assemblies);
        foreach (Type type in assemblies.SelectMany(static assembly => assembly.GetTypes()))
        {
            compiler.AddType(type);
            compiler.CompileQueued();
        }
    }

    /// <summary>
    /// Instantiations over reference types share machine code, while one over a value type, such as
    /// List&lt;int&gt;, needs its own.
    /// </summary>
    static bool HasValueTypeArgument(MethodBase method) => GetTypeArguments(method).Any(static type => type.IsValueType);

    static Type[] GetMethodArguments(MethodBase method) => method.IsGenericMethod ? method.GetGenericArguments() : [];

    /// <summary>
    /// PrepareMethod expects the type's arguments before the method's: M&lt;string&gt; in
    /// C&lt;int&gt; gives int, string.
    /// </summary>
    static Type[] GetTypeArguments(MethodBase method) => [.. method.DeclaringType!.GenericTypeArguments, .. GetMethodArguments(method)];

    bool IsOwn(MemberInfo member) => _assemblies.Contains(member.Module.Assembly);

    void AddType(Type? type)
    {
        // Climbs to the base types because _kDeclared leaves out inherited methods, and a closed
        // generic base may not be listed anywhere else. It can stop at a type already seen, whose
        // bases were walked then.
        for (; type is { ContainsGenericParameters: false } && IsOwn(type) && _seen.Add(type); type = type.BaseType)
        {
            if (type.IsGenericType)
            {
                // Their tables are filled through interfaces, and those calls can't be followed.
                RuntimeHelpers.RunClassConstructor(type.TypeHandle);
            }
            foreach (MethodBase method in type.GetMethods(_kDeclared).Concat<MethodBase>(type.GetConstructors(_kDeclared)))
            {
                AddMethod(method, depth: 0);
            }
        }
    }

    void AddMethod(MethodBase method, int depth)
    {
        if (!method.ContainsGenericParameters && _seen.Add(method))
        {
            _queue.Enqueue((method, depth));
        }
    }

    void CompileQueued()
    {
        while (_queue.TryDequeue(out (MethodBase Method, int Depth) next))
        {
            MethodBase method = next.Method;
            // Abstract and extern methods have no IL.
            if (method.GetMethodBody()?.GetILAsByteArray() is not { } code)
            {
                continue;
            }
            // Without an entry point, PrepareMethod silently does nothing for some methods.
            method.MethodHandle.GetFunctionPointer();
            RuntimeHelpers.PrepareMethod(method.MethodHandle, Array.ConvertAll(GetTypeArguments(method), static type => type.TypeHandle));
            foreach (int token in FindCalls(code))
            {
                // A token in generic code may refer to T. The caller's own arguments fill it in,
                // so List<T>.Add called from C<int> can resolve to List<int>.Add.
                MethodBase callee = method.Module.ResolveMethod(token, method.DeclaringType!.GenericTypeArguments, GetMethodArguments(method))!;
                if (IsOwn(callee))
                {
                    AddType(callee.DeclaringType);
                    AddMethod(callee, depth: 0);
                }
                else if (next.Depth < _kLibraryDepth && HasValueTypeArgument(callee))
                {
                    AddMethod(callee, next.Depth + 1);
                }
            }
        }
    }

    /// <summary>Returns the metadata tokens of the methods that a method's IL refers to.</summary>
    IEnumerable<int> FindCalls(byte[] code)
    {
        const byte TwoBytePrefix = 0xfe;
        for (int at = 0; at < code.Length;)
        {
            // One-byte opcodes are looked up directly. After the prefix a second byte follows: FE
            // 01 becomes the short 0xFE01, which is negative, as in OpCode.Value.
            OperandType operand = _operands[code[at++] == TwoBytePrefix ? (short)(TwoBytePrefix << 8 | code[at++]) : code[at - 1]];
            if (operand == OperandType.InlineMethod)
            {
                yield return BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(at));
            }
            // Each operand must be skipped by its exact size, or its bytes would be read as
            // opcodes. A switch holds a count and that many four-byte offsets, so 3 targets take 4
            // + 12 = 16 bytes.
            at += operand switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(at)),
                _ => 4,
            };
        }
    }
}

using System.Reflection;
using System.Reflection.Emit;

namespace Bravura.Tests;

/// <summary>Reads compiled code: what a method calls and which fields it uses, in the order in which they stand there.</summary>
static class CodeReader
{
    const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly Dictionary<short, OpCode> codes =
        typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    public static MethodInfo Method(Type type, string name) => type.GetMethod(name, Own)!;

    /// <summary>Every method and constructor of the type. Constructors include the initial values of its fields.</summary>
    public static IEnumerable<MethodBase> Methods(Type type) => type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own));

    public static IEnumerable<TemplateInfo> TemplatesUsedBy(Type type) => Methods(type).SelectMany(Uses).OfType<FieldInfo>()
        .Where(field => field.DeclaringType == typeof(Templates)).Select(field => field.GetValue(null)).OfType<TemplateInfo>();

    public static IEnumerable<MemberInfo> Uses(MethodBase method)
    {
        byte[] code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (int at = 0; at < code.Length;)
        {
            short value = code[at++];
            if (value == 0xFE) value = (short)(value << 8 | code[at++]); // a code of two bytes
            var kind = codes[value].OperandType;
            if (kind is OperandType.InlineMethod or OperandType.InlineField)
                yield return method.Module.ResolveMember(BitConverter.ToInt32(code, at),
                    method.DeclaringType!.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null)!;
            at += kind switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }
    }
}

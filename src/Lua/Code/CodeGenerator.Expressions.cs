/*
 * Emits register code for expressions. Load is the centre: it computes one value into a given
 * register and calls itself for the parts, while Operand picks the register and spares the copy of
 * a plain local. Registers are handed out like a stack through the free counter, which most
 * methods put back when their temporaries are done with. Calls and "..." can also leave an open
 * number of values, which LoadOpen, LoadList and LoadTable place behind the values loaded before.
 * The current line is set after the parts are loaded, since they may change it.
 */
using System.Diagnostics;

namespace Lua;

internal sealed partial class CodeGenerator
{
    /// <summary>A constructor stores the items of its list in portions.</summary>
    public const int ItemsAtOnce = 50;

    /// <summary>Makes a value available in some register: a local's own, or a new one.</summary>
    private int Operand(Expression expression)
    {
        // This is the local's own register, so a caller may read it but must not use it as scratch
        // space.
        if (expression is LocalExpression { Variable.IsShared: false } local)
            return local.Variable.Register;
        // The register stays reserved after the return; the caller gives it back by restoring the
        // free counter.
        int register = Reserve(1);
        Load(expression, register);
        return register;
    }

    /// <summary>
    /// Computes a value into a register. If that is a local's, it changes last of all, since the expression may read it.
    /// </summary>
    private void Load(Expression expression, int target)
    {
        // Releases every temporary at the end, so the target must be a local's register or one
        // that the caller has reserved before.
        int before = free;
        switch (expression)
        {
            case ConstantExpression constant:
                line = constant.Line;
                LoadConstant(constant.Value, target);
                break;
            case GroupExpression group:
                Load(group.Inner, target);
                break;
            case LocalExpression { Variable: var variable }:
                if (variable.IsShared)
                    Emit(Opcode.GetShared, target, variable.Register);
                else if (variable.Register != target)
                    Emit(Opcode.Move, target, variable.Register);
                break;
            case UpvalueExpression upvalue:
                Emit(Opcode.GetUpvalue, target, d: upvalue.Index);
                break;
            case GlobalExpression global:
                line = global.Line;
                Emit(Opcode.GetGlobal, target, d: Constant(global.Name));
                break;
            case IndexExpression index:
                LoadIndexed(index, target);
                break;
            case CallExpression call:
                // The call works in new registers and its result is moved over at the end, so
                // arguments can still read the old value of the target.
                Emit(Opcode.Move, target, Call(call, 1));
                break;
            case VarargsExpression:
                Emit(Opcode.GetVarargs, target, c: 1);
                break;
            case FunctionExpression closure:
                // The inner function is generated completely before it is added, and the
                // instruction refers to it by its position in the list, here the last one.
                inner.Add(Generate(closure, chunk));
                line = closure.Line;
                Emit(Opcode.NewFunction, target, d: inner.Count - 1);
                break;
            case UnaryExpression { Sign: Token.Minus or Token.Hash } unary:
            {
                int operand = Operand(unary.Operand);
                line = unary.Line;
                Emit(unary.Sign == Token.Minus ? Opcode.Negate : Opcode.Length, target, operand);
                break;
            }
            case UnaryExpression unary:
                Emit(Opcode.Not, target, Operand(unary.Operand));
                break;
            case ConcatExpression concat:
            {
                // The whole block is reserved before any part is loaded, so temporaries of the
                // parts land behind it. "a .. b .. c" fills three neighbouring registers and takes
                // a single instruction.
                int first = Reserve(concat.Parts.Count);
                for (int i = 0; i < concat.Parts.Count; i++)
                    Load(concat.Parts[i], first + i);
                line = concat.Line;
                Emit(Opcode.Concat, target, first, concat.Parts.Count);
                break;
            }
            case ConstantTableExpression table:
                line = table.Line;
                // The index is read before the table is added, which makes it the table's own
                // position. With the two statements swapped it would be one too high.
                At(Emit(Opcode.CopyTable, target, d: constants.Count)).E = table.ItemCount;
                constants.Add(table.Table);
                break;
            case TableExpression table:
                LoadByWay(table, target, LoadTable);
                break;
            case BinaryExpression { Operator: Operator.And or Operator.Or } choice:
                LoadByWay(choice, target, LoadChoice);
                break;
            // The order of the cases matters: "and" and "or" are taken above, operators up to
            // Power are arithmetic, and whatever is left is treated as a comparison.
            case BinaryExpression { Operator: <= Operator.Power } arithmetic:
                LoadArithmetic(arithmetic, target);
                break;
            case BinaryExpression comparison:
                LoadComparison(comparison, target);
                break;
            default:
                throw new UnreachableException();
        }
        free = before;
    }

    /// <summary>Builds a local's value in a temporary register, so that its old value stays readable.</summary>
    private void LoadByWay<T>(T expression, int target, Action<T, int> load)
    {
        // Locals lie at the bottom of the registers, so a target no higher than the last visible
        // local's counts as a local. With locals in 0 to 2, "x = {x}" for x in 1 is built higher
        // up and then moved; a target of 3 is filled directly.
        bool isLocal = visible.Count > 0 && target <= visible[^1].Register;
        int register = isLocal ? Reserve(1) : target;
        load(expression, register);
        if (isLocal)
            Emit(Opcode.Move, target, register);
    }

    private void LoadConstant(in LuaValue value, int target)
    {
        // Nil, numbers and booleans travel in the instruction itself; other values take a place
        // among the constants.
        if (value.IsNil)
            Emit(Opcode.LoadNil, target, d: 1);
        else if (value.IsNumber)
            EmitWithNumber(Opcode.LoadNumber, target, 0, 0, value.Number);
        else if (value.IsBoolean)
            Emit(Opcode.LoadBoolean, target, value.IsTruthy ? 1 : 0);
        else
            Emit(Opcode.LoadConstant, target, d: Constant(value));
    }

    private void LoadIndexed(IndexExpression index, int target)
    {
        CheckDepth();
        int table = Operand(index.Target);
        // A constant string key goes into the instruction as a constant's index, and a whole
        // number from -32768 to 32767 directly. Keys such as 1.5 or 40000 don't survive the cast
        // to short unchanged and need a register.
        if (index.Key is ConstantExpression { Value: { AsString: not null } name })
        {
            line = index.Line;
            Emit(Opcode.GetField, target, table, d: Constant(name));
        }
        else if (
            index.Key is ConstantExpression { Value: { IsNumber: true, Number: var number } }
            && number == (short)number
        )
        {
            line = index.Line;
            Emit(Opcode.GetItem, target, table, d: (int)number);
        }
        else
        {
            int key = Operand(index.Key);
            line = index.Line;
            Emit(Opcode.GetIndex, target, table, key);
        }
    }

    private void LoadArithmetic(BinaryExpression arithmetic, int target)
    {
        CheckDepth();
        // The arithmetic operators, their opcodes and the opcodes with a number must all keep the
        // same order, as one is computed from the other by distance.
        var operation = arithmetic.Operator - Operator.Add + Opcode.Add;
        int left = Operand(arithmetic.Left);
        // Only a number on the right is built in: "x - 1" needs no register for 1, but "1 - x"
        // does.
        if (arithmetic.Right is ConstantExpression { Value: { IsNumber: true, Number: var number } })
        {
            line = arithmetic.Line;
            EmitWithNumber(operation - Opcode.Add + Opcode.AddNumber, target, left, 0, number);
            return;
        }
        int right = Operand(arithmetic.Right);
        line = arithmetic.Line;
        Emit(operation, target, left, right);
    }

    private void LoadComparison(BinaryExpression comparison, int target)
    {
        // The target is written only after the operands have been compared, so it may be a local
        // that the comparison reads. Without a jump the code falls into the false branch, which
        // then skips the true one.
        var whenTrue = new List<int>();
        JumpWhen(comparison, true, whenTrue);
        Emit(Opcode.LoadBoolean, target, 0);
        int end = Emit(Opcode.Jump);
        AimHere(whenTrue);
        Emit(Opcode.LoadBoolean, target, 1);
        AimHere(end);
    }

    private void LoadChoice(BinaryExpression choice, int target)
    {
        CheckDepth();
        if (choice is { Operator: Operator.Or, Left: BinaryExpression { Operator: Operator.And } condition })
        {
            // "test and a or b": the test needs no value of its own.
            var whenFalse = new List<int>();
            JumpWhen(condition.Left, false, whenFalse);
            Load(condition.Right, target);
            // A truthy a is the result and skips b. A false or nil a runs on into b, as Lua
            // demands: "x and nil or 5" gives 5 for every x.
            int end = Emit(Opcode.JumpIf, target, c: 1);
            AimHere(whenFalse);
            Load(choice.Right, target);
            AimHere(end);
            return;
        }
        Load(choice.Left, target);
        // The left value already lies in the target. "or" keeps it if it is truthy and "and" if it
        // is not; otherwise the right value overwrites it.
        int decided = Emit(Opcode.JumpIf, target, c: choice.Operator == Operator.Or ? 1 : 0);
        Load(choice.Right, target);
        AimHere(decided);
    }

    private void LoadTable(TableExpression table, int target)
    {
        // List items wait in consecutive registers from here on until a portion is stored. A list
        // of 120 plain items is stored as 50, 50 and 20, behind 0, 50 and 100 earlier ones.
        int before = free;
        line = table.Line;
        int create = Emit(Opcode.NewTable, target, d: LuaTable.ReservedSize(ListLength(table)));
        At(create).E = LuaTable.ReservedSize(table.Items.Length - table.ListLength);
        int stored = 0;
        int waiting = 0;
        for (int i = 0; i < table.Items.Length; i++)
        {
            var (key, value) = table.Items[i];
            if (key != null)
            {
                // Stored at once, which keeps the order of evaluation. Its temporaries lie above
                // the waiting list items and are released again, so the next item still follows
                // the last one.
                StoreItem(target, key, value);
                continue;
            }
            if (i == table.Items.Length - 1 && HasManyValues(value))
            {
                // The open values directly follow those still waiting, so one instruction stores
                // both.
                LoadOpen(value);
                Emit(Opcode.SetItems, target, before, Instruction.Open, stored);
                free = before;
                return;
            }
            Load(value, Reserve(1));
            if (++waiting < ItemsAtOnce)
                continue;
            Emit(Opcode.SetItems, target, before, waiting, stored);
            stored += waiting;
            waiting = 0;
            free = before;
        }
        if (waiting > 0)
            Emit(Opcode.SetItems, target, before, waiting, stored);
        free = before;
    }

    /// <summary>The number of list items to reserve room for. An open list at the end reserves its own.</summary>
    private static int ListLength(TableExpression table) =>
        table.Items.Length > 0 && table.Items[^1] is { Key: null, Value: var last } && HasManyValues(last)
            ? table.ListLength - 1
            : table.ListLength;

    private void StoreItem(int table, Expression key, Expression value)
    {
        // The key is computed before the value, and the registers of both are released for the
        // next item.
        int before = free;
        if (key is ConstantExpression { Value: { AsString: not null } name })
        {
            Emit(Opcode.SetField, table, Operand(value), d: Constant(name));
        }
        else
        {
            int keyRegister = Operand(key);
            Emit(Opcode.SetIndex, table, keyRegister, Operand(value));
        }
        free = before;
    }

    /// <summary>
    /// A call in parentheses is a GroupExpression and so gives just one value, as Lua demands.
    /// Callers ask this only for the last item of a list.
    /// </summary>
    private static bool HasManyValues(Expression expression) => expression is CallExpression or VarargsExpression;

    /// <summary>Puts all values of a call or of "..." into the registers from the next free one on.</summary>
    private void LoadOpen(Expression expression)
    {
        // The first value lands in the next free register, with no gap to values loaded before.
        // Only that one register is reserved for all of them, so the next instruction has to
        // consume them before anything else is loaded.
        if (expression is CallExpression call)
            Call(call, Instruction.Open);
        else
            Emit(Opcode.GetVarargs, Reserve(1), c: Instruction.Open);
    }

    /// <summary>Puts the values of a list into consecutive registers; gives their number, which may be open.</summary>
    private int LoadList(List<Expression> values)
    {
        // Each Load releases its temporaries, so the next value gets the register right after. An
        // empty list emits nothing and gives 0.
        for (int i = 0; i < values.Count; i++)
        {
            if (i == values.Count - 1 && HasManyValues(values[i]))
            {
                LoadOpen(values[i]);
                return Instruction.Open;
            }
            Load(values[i], Reserve(1));
        }
        return values.Count;
    }

    /// <summary>Emits a call; gives the register with its first result.</summary>
    private int Call(CallExpression call, int wanted, Opcode operation = Opcode.Call)
    {
        CheckDepth();
        // The function goes into this register and the arguments follow it. For "t:m(x)" the
        // register behind it is kept for t, and x comes third.
        int first = Reserve(1);
        int selfCount = 0;
        if (call.Method != null)
        {
            Reserve(1);
            int before = free;
            int target = Operand(call.Target);
            line = call.Line;
            Emit(Opcode.GetMethod, first, target, d: Constant(call.Method));
            // Drops the register that computing the object may have taken; otherwise the arguments
            // would not directly follow the object.
            free = before;
            selfCount = 1;
        }
        else
        {
            Load(call.Target, first);
        }
        int count = LoadList(call.Arguments);
        line = call.Line;
        // The object counts as an argument, so "t:m(x)" passes 2. An open count stays as it is.
        Emit(operation, first, count == Instruction.Open ? count : count + selfCount, wanted);
        // Results begin where the function was, and only the first one's register stays reserved.
        free = first + 1;
        return first;
    }
}

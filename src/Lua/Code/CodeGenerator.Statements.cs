/*
 * Turns the statements of one function into instructions. Generate sends each statement to the
 * method for its kind, and those call one another again for nested bodies. They share the next
 * free register, the names in scope, the current line and the list of pending breaks, and whoever
 * changes one of these for a nested part puts it back afterwards. Forward jumps are emitted
 * without a distance and aimed once the code they skip has been emitted.
 */
using System.Diagnostics;

namespace Lua;

internal sealed partial class CodeGenerator
{
    /// <summary>
    /// In the order of the registers that PrepareLoop and NumericLoop work on: R[A], R[A + 1], R[A
    /// + 2]. The parentheses keep the names apart from any that a script can declare.
    /// </summary>
    private static readonly LuaString[] NumericLoopNames =
    [
        LuaString.FromText("(for index)"),
        LuaString.FromText("(for limit)"),
        LuaString.FromText("(for step)"),
    ];

    /// <summary>
    /// In the order in which CallIterator reads its registers: the function to call, then its two
    /// arguments.
    /// </summary>
    private static readonly LuaString[] IteratorLoopNames =
    [
        LuaString.FromText("(for generator)"),
        LuaString.FromText("(for state)"),
        LuaString.FromText("(for control)"),
    ];

    /// <summary>The registers that a loop keeps for itself, before its variables.</summary>
    private const int LoopRegisters = 3;

    /// <summary>
    /// Locals of the body keep their registers from one statement to the next, so they are released
    /// here, at the end. HideFrom must come after the last statement, since it takes the present
    /// end of the code as the end of their scope.
    /// </summary>
    private void GenerateBlock(List<Statement> body)
    {
        int registers = free;
        int names = visible.Count;
        foreach (var statement in body)
            Generate(statement);
        HideFrom(names);
        free = registers;
    }

    private void Generate(Statement statement)
    {
        // Emit and Error read this field, so it has to be set before anything is compiled for the
        // statement.
        line = statement.Line;
        int before = free;
        switch (statement)
        {
            // Both kinds of local declaration return early and so skip the reset of the free
            // register below: with register 3 free, "local a" leaves 4 as the next one.
            case LocalStatement local:
                GenerateLocal(local);
                return;
            case LocalFunctionStatement local:
                GenerateLocalFunction(local);
                return;
            // Has to stand before the general case, which would match a single assignment too.
            case AssignStatement { Targets.Count: 1, Values.Count: 1 } assign:
                GenerateSingleAssign(assign.Targets[0], assign.Values[0]);
                break;
            case AssignStatement assign:
                GenerateAssign(assign);
                break;
            case CallStatement call:
                Call(call.Call, 0);
                break;
            case BlockStatement block:
                GenerateBlock(block.Body);
                break;
            case IfStatement choice:
                GenerateIf(choice);
                break;
            case WhileStatement loop:
                GenerateWhile(loop);
                break;
            case RepeatStatement loop:
                GenerateRepeat(loop);
                break;
            case NumericForStatement loop:
                GenerateNumericFor(loop);
                break;
            case IteratorForStatement loop:
                GenerateIteratorFor(loop);
                break;
            case ReturnStatement result:
                GenerateReturn(result);
                break;
            case BreakStatement:
                // The distance is unknown as yet; EndLoop aims the jump when the innermost loop is
                // complete.
                breaks.Add(Emit(Opcode.Jump));
                break;
            default:
                throw new UnreachableException();
        }
        free = before;
    }

    private void GenerateLocal(LocalStatement local)
    {
        // The variables are declared only after the values are loaded, because Share wraps the
        // value that the register holds at that moment.
        int first = Reserve(local.Variables.Count);
        LoadExactly(local.Values, first, local.Variables.Count);
        for (int i = 0; i < local.Variables.Count; i++)
            Declare(local.Variables[i], first + i);
    }

    private void GenerateLocalFunction(LocalFunctionStatement local)
    {
        int register = Reserve(1);
        // A function that does not refer to itself, nor is captured by another, can go straight
        // into its register.
        if (!local.Variable.IsShared)
        {
            Load(local.Function, register);
            Declare(local.Variable, register);
            return;
        }
        // Declared before the function is compiled, since it may call itself.
        Emit(Opcode.LoadNil, register, d: 1);
        // Also sets the variable's register, which DescribeUpvalue reads for a function that
        // captures it.
        Declare(local.Variable, register);
        int value = Operand(local.Function);
        Emit(Opcode.SetShared, register, value);
        // Gives up the temporary register of the function value, but keeps the variable's own.
        free = register + 1;
    }

    /// <summary>Puts the values of a list into registers, cut or filled up with nil to the given number.</summary>
    private void LoadExactly(List<Expression> values, int first, int count)
    {
        // The target registers must be reserved by the caller. For "local a, b, c = 1, f()" the
        // first round loads 1, and the second asks LoadMany for two values from f. With just as
        // many values as variables, each gives one value by a plain Load.
        for (int i = 0; i < values.Count; i++)
        {
            bool isLast = i == values.Count - 1;
            if (isLast && count > values.Count && HasManyValues(values[i]))
            {
                LoadMany(values[i], first + i, count - i);
                return;
            }
            if (i < count)
            {
                Load(values[i], first + i);
                continue;
            }
            // A surplus value is still evaluated, since it may be a call with effects: "local a =
            // 1, f()" calls f and drops its result.
            int before = free;
            Load(values[i], Reserve(1));
            free = before;
        }
        // Reached when the last value could not be expanded; an empty list sets all the registers
        // to nil.
        if (values.Count < count)
            Emit(Opcode.LoadNil, first + values.Count, d: count - values.Count);
    }

    private void LoadMany(Expression expression, int target, int count)
    {
        // Of the expressions with many values, those that are not calls are "...", which can be
        // written to the target directly.
        if (expression is not CallExpression call)
        {
            Emit(Opcode.GetVarargs, target, c: count);
            return;
        }
        int before = free;
        int results = Call(call, count);
        // The results start where Call says, not at the target. Reserving them from there counts
        // them in the function's register total before they are moved down and released.
        free = results;
        Reserve(count);
        for (int i = 0; i < count; i++)
            Emit(Opcode.Move, target + i, results + i);
        free = before;
    }

    private void GenerateSingleAssign(Expression target, Expression value)
    {
        // An unshared local is itself the target register, which saves a Move. A shared one goes
        // through Store, as its register holds the shared variable and not the value.
        if (target is LocalExpression { Variable: { IsShared: false } variable })
        {
            Load(value, variable.Register);
            return;
        }
        if (target is IndexExpression index)
        {
            // Table, key and value are evaluated in this order before the store. With one target,
            // no other assignment of the statement can change table or key, so they need no copies
            // as in GenerateAssign.
            int table = Operand(index.Target);
            int key = KeyOperand(index);
            int register = Operand(value);
            StoreIndexed(index, table, key, register);
            return;
        }
        Store(target, Operand(value));
    }

    private void GenerateAssign(AssignStatement assign)
    {
        // Tables and keys first, as copies: an earlier target may be one of them.
        var places = new (int Table, int Key)[assign.Targets.Count];
        // In "i, t[i] = i + 1, 20" the old i is copied here, so the store goes to the old position
        // although i changes too. Places of targets without an index stay unset and are not read.
        for (int i = 0; i < places.Length; i++)
        {
            if (assign.Targets[i] is not IndexExpression index)
                continue;
            int table = Reserve(1);
            Load(index.Target, table);
            int key = -1;
            if (!HasNameKey(index))
                Load(index.Key, key = Reserve(1));
            places[i] = (table, key);
        }
        // All values are in registers before the first store, which makes "a, b = b, a" a swap.
        int first = Reserve(assign.Targets.Count);
        LoadExactly(assign.Values, first, assign.Targets.Count);
        // Stores run from right to left, so "a, a = 1, 2" leaves 1 in a.
        for (int i = places.Length - 1; i >= 0; i--)
        {
            if (assign.Targets[i] is IndexExpression index)
                StoreIndexed(index, places[i].Table, places[i].Key, first + i);
            else
                Store(assign.Targets[i], first + i);
        }
    }

    private static bool HasNameKey(IndexExpression index) =>
        index.Key is ConstantExpression { Value.AsString: not null };

    /// <summary>
    /// -1 is no register; it tells StoreIndexed to take the key from the constants.
    /// </summary>
    private int KeyOperand(IndexExpression index) => HasNameKey(index) ? -1 : Operand(index.Key);

    private void StoreIndexed(IndexExpression index, int table, int key, int value)
    {
        // The cast holds because a negative key is passed only when HasNameKey was true.
        if (key < 0)
            Emit(Opcode.SetField, table, value, d: Constant(((ConstantExpression)index.Key).Value));
        else
            Emit(Opcode.SetIndex, table, key, value);
    }

    private void Store(Expression target, int value)
    {
        // Indexed targets don't come here, as the callers send them to StoreIndexed. The value is
        // operand B for locals but operand A for upvalues and globals.
        switch (target)
        {
            case LocalExpression { Variable: var variable }:
                Emit(variable.IsShared ? Opcode.SetShared : Opcode.Move, variable.Register, value);
                break;
            case UpvalueExpression upvalue:
                Emit(Opcode.SetUpvalue, value, d: upvalue.Index);
                break;
            case GlobalExpression global:
                Emit(Opcode.SetGlobal, value, d: Constant(global.Name));
                break;
            default:
                throw new UnreachableException();
        }
    }

    private void GenerateIf(IfStatement choice)
    {
        var ends = new List<int>();
        for (int i = 0; i < choice.Branches.Count; i++)
        {
            var (condition, body) = choice.Branches[i];
            var otherwise = new List<int>();
            JumpWhen(condition, false, otherwise);
            GenerateBlock(body);
            // The last branch needs no jump if no "else" follows, since its end is already the end
            // of the statement.
            if (i < choice.Branches.Count - 1 || choice.Otherwise != null)
                ends.Add(Emit(Opcode.Jump));
            // Aimed after the jump above was emitted, so that a false condition lands on the next
            // branch and not on that jump.
            AimHere(otherwise);
        }
        if (choice.Otherwise != null)
            GenerateBlock(choice.Otherwise);
        AimHere(ends);
    }

    private void GenerateWhile(WhileStatement loop)
    {
        var outerBreaks = BeginLoop();
        // The start lies before the condition, which is thus evaluated again in each round.
        int start = code.Count;
        var exits = new List<int>();
        JumpWhen(loop.Condition, false, exits);
        GenerateBlock(loop.Body);
        Aim(Emit(Opcode.JumpBack), start);
        AimHere(exits);
        EndLoop(outerBreaks);
    }

    private void GenerateRepeat(RepeatStatement loop)
    {
        var outerBreaks = BeginLoop();
        int start = code.Count;
        int names = visible.Count;
        // Not GenerateBlock, because the condition may use the body's locals: their names and
        // registers must last until it is compiled.
        foreach (var statement in loop.Body)
            Generate(statement);
        var exits = new List<int>();
        JumpWhen(loop.Condition, true, exits);
        HideFrom(names);
        Aim(Emit(Opcode.JumpBack), start);
        AimHere(exits);
        EndLoop(outerBreaks);
    }

    private void GenerateNumericFor(NumericForStatement loop)
    {
        var outerBreaks = BeginLoop();
        int names = visible.Count;
        // With first = 5, index, limit and step are in 5 to 7, and the script's variable is a copy
        // in 8.
        int first = Reserve(LoopRegisters + 1);
        Load(loop.Start, first);
        Load(loop.Limit, first + 1);
        if (loop.Step != null)
            Load(loop.Step, first + 2);
        else
            LoadConstant(1, first + 2);
        DeclareHidden(NumericLoopNames, first);

        int prepare = Emit(Opcode.PrepareLoop, first);
        GenerateLoopBody(loop.Body, [loop.Variable], first + LoopRegisters);
        // PrepareLoop jumps to the NumericLoop emitted next, and only that enters the body, at
        // prepare + 1. If the body shares its variable, Share is thus run in each round and
        // closures get a variable of their own.
        AimHere(prepare);
        // Back from the last line of the body to that of the loop, where errors of the loop
        // instruction belong.
        line = loop.Line;
        Aim(Emit(Opcode.NumericLoop, first), prepare + 1);
        HideFrom(names);
        EndLoop(outerBreaks);
    }

    private void GenerateIteratorFor(IteratorForStatement loop)
    {
        var outerBreaks = BeginLoop();
        int names = visible.Count;
        int count = loop.Variables.Count;
        // The extra register holds the position in a table. Iterating over one always writes key and value.
        int first = Reserve(LoopRegisters + 1 + Math.Max(2, count));
        LoadExactly(loop.Values, first, LoopRegisters);
        Emit(Opcode.LoadNil, first + LoopRegisters, d: 1);
        DeclareHidden(IteratorLoopNames, first);

        // Goes to CallIterator below, so the iterator is called before the first round.
        int enter = Emit(Opcode.Jump);
        int start = code.Count;
        GenerateLoopBody(loop.Body, loop.Variables, first + LoopRegisters + 1);
        AimHere(enter);
        line = loop.Line;
        // Both instructions aim at the body: CallIterator jumps itself for known iterators,
        // otherwise IteratorLoop tests the first result.
        Aim(Emit(Opcode.CallIterator, first, c: count), start);
        Aim(Emit(Opcode.IteratorLoop, first), start);
        HideFrom(names);
        EndLoop(outerBreaks);
    }

    private void GenerateLoopBody(List<Statement> body, List<Variable> variables, int first)
    {
        int names = visible.Count;
        for (int i = 0; i < variables.Count; i++)
            Declare(variables[i], first + i);
        GenerateBlock(body);
        HideFrom(names);
    }

    private List<int> BeginLoop()
    {
        // The caller keeps the outer list and hands it to EndLoop, so that breaks in a nested loop
        // do not leave the outer one.
        var outerBreaks = breaks;
        breaks = [];
        return outerBreaks;
    }

    private void EndLoop(List<int> outerBreaks)
    {
        // Right only after the loop's last instruction is emitted, since the breaks go to whatever
        // comes next.
        AimHere(breaks);
        breaks = outerBreaks;
    }

    private void GenerateReturn(ReturnStatement result)
    {
        switch (result.Values)
        {
            // The call is emitted as a TailCall, followed by a Return that passes on all results
            // up to the open end.
            case [CallExpression call]:
                Emit(Opcode.Return, Call(call, Instruction.Open, Opcode.TailCall), Instruction.Open);
                break;
            case [var single] when !HasManyValues(single):
                Emit(Opcode.Return, Operand(single), 1);
                break;
            // Takes the empty list, several values and a lone "...", whose number of values may be
            // open.
            default:
                int first = free;
                int count = LoadList(result.Values);
                Emit(Opcode.Return, first, count);
                break;
        }
    }
}
